import { apiError } from '../../net/index.ts';
import { ResumeApi } from '../../net/ResumeApi.ts';
import { record } from '../../records/index.ts';
import { ResumeAward, type ResumeDetail } from '../../records/resume.ts';
import { family, pageHolder, pageStatus, type Ref } from '../../state/index.ts';
import { SectionEditor } from './SectionEditor.ts';

export class AwardEditorState extends record('AwardEditorState', {
  award: ResumeAward,
  status: pageStatus,
  error: apiError,
}) {}

export class AwardEditorController extends SectionEditor<AwardEditorState> {
  constructor(
    ref: Ref,
    private readonly id: number | undefined,
  ) {
    super(ref, new AwardEditorState());
  }

  protected stored({ award_list }: ResumeDetail) {
    const award = this.id === undefined ? null : (award_list?.find(({ id }) => id === this.id) ?? null);
    return this.state.with({ award });
  }

  private change(changes: Partial<ResumeAward>) {
    this.edit(this.state.with({ award: (this.state.award ?? new ResumeAward()).with(changes) }));
  }

  setName = (name: string) => this.change({ name });
  setGainTime = (gain_time: string) => this.change({ gain_time });

  save = () => this.send(() => ResumeApi.saveAward(this.state.award ?? new ResumeAward()));
  delete = () => this.send(() => ResumeApi.deleteAward(this.id ?? null));
}

export const awardEditorProvider = family((id: number | undefined) =>
  pageHolder(
    (ref) => new AwardEditorController(ref, id),
    (editor) => editor.load(),
  ),
);
