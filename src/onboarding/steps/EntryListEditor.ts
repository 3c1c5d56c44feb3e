import { type ApiError, apiError } from '../../net/index.ts';
import { list, record } from '../../records/index.ts';
import { type ResumeDetail, ResumeEducation, ResumeWorkExperience } from '../../records/resume.ts';
import { keptHolder, type PageStatus, pageStatus, type Ref } from '../../state/index.ts';
import { ResumeApi } from '../../subjects/resume/ResumeApi.ts';
import { SectionEditor } from '../../subjects/resume/SectionEditor.ts';
import { keepDraft } from '../keepDraft.ts';
import { resumeWizardProvider } from '../ResumeWizardController.ts';
import { reasonOf } from '../reasonOf.ts';

interface EntriesState<T> {
  readonly entries: readonly T[];
  readonly status: PageStatus;
  readonly error: ApiError | null;
  with(changes: { entries?: readonly T[]; status?: PageStatus; error?: ApiError | null }): this;
}

interface Kind<T> {
  make(): T;
  of(resume: ResumeDetail): readonly T[] | null;
  isComplete(entry: T): boolean;
  /** Takes the place of the stored list. */
  save(entries: readonly T[]): Promise<unknown>;
}

/** A list that is filled in as a whole and saved at once. There is always an entry to begin with. */
export class EntryListEditor<
  T extends { with(changes: Partial<T>): T },
  S extends EntriesState<T>,
> extends SectionEditor<S> {
  constructor(
    ref: Ref,
    state: S,
    private readonly kind: Kind<T>,
  ) {
    super(ref, state.with({ entries: [kind.make()] }));
  }

  protected stored(resume: ResumeDetail) {
    const entries = this.kind.of(resume) ?? [];
    return this.state.with({ entries: entries.length > 0 ? entries : [this.kind.make()] });
  }

  private take = (entries: readonly T[]) => this.edit(this.state.with({ entries }));

  change = (index: number, changes: Partial<T>) =>
    this.take(this.state.entries.map((entry, i) => (i === index ? entry.with(changes) : entry)));
  add = () => this.take([...this.state.entries, this.kind.make()]);
  remove = (index: number) => this.take(this.state.entries.filter((_, i) => i !== index));

  get isComplete(): boolean {
    return this.state.entries.length > 0 && this.state.entries.every(this.kind.isComplete);
  }

  /** Whatever the earlier steps could not send goes first. */
  save = (): Promise<boolean> =>
    this.send(async () => {
      if (!(await resumeWizardProvider.holder.settle())) throw resumeWizardProvider.read().error;
      try {
        await this.kind.save(this.state.entries);
      } catch (failure) {
        throw reasonOf(failure);
      }
    });
}

const state = { status: pageStatus, error: apiError };

export class EducationStepState extends record('EducationStepState', {
  entries: list(ResumeEducation).or([]),
  ...state,
}) {}
export class WorkExperienceStepState extends record('WorkExperienceStepState', {
  entries: list(ResumeWorkExperience).or([]),
  ...state,
}) {}

export const educationStepProvider = keptHolder(
  (ref) =>
    new EntryListEditor<ResumeEducation, EducationStepState>(ref, new EducationStepState(), {
      make: () => new ResumeEducation(),
      of: ({ education_list }) => education_list,
      isComplete: ({ school, profess, education, education_type, training_type, start_time, end_time }) =>
        Boolean(school && profess && education && education_type && training_type && start_time && end_time),
      save: ResumeApi.saveEducationList,
    }),
  (editor) => {
    editor.load();
    keepDraft('education', editor, EducationStepState);
  },
);

export const workExperienceStepProvider = keptHolder(
  (ref) =>
    new EntryListEditor<ResumeWorkExperience, WorkExperienceStepState>(ref, new WorkExperienceStepState(), {
      make: () => new ResumeWorkExperience(),
      of: ({ job_history_list }) => job_history_list,
      isComplete: ({ company_name, job_name, department, job_content, start_time, end_time }) =>
        Boolean(company_name && job_name && department && job_content && start_time && end_time),
      save: ResumeApi.saveWorkExperienceList,
    }),
  (editor) => {
    editor.load();
    keepDraft('work', editor, WorkExperienceStepState);
  },
);
