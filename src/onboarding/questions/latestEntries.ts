/*
 * Edits the first entry of the job list and of the education list, one page-held editor for each.
 * A question changes the editor's state, and save sends the whole entry and puts the returned list
 * into the resume. When a provider is set up it loads the stored entry and then attaches a draft.
 */
import { type ResumeDetail, ResumeEducation, ResumeWorkExperience } from '../../records/resume.ts';
import { pageHolder, type Ref } from '../../state/index.ts';
import { ResumeApi } from '../../subjects/resume/ResumeApi.ts';
import type { SectionOf } from '../../subjects/resume/resumeChanges.ts';
import { type ResumeEntry, resumeEntrySaver } from '../../subjects/resume/resumeEntrySaver.ts';
import { SectionEditor } from '../../subjects/resume/SectionEditor.ts';
import { keepDraft } from '../keepDraft.ts';

type SaveEntry<E> = (entry: E) => Promise<{ readonly data: readonly E[] | null }>;

/** The newest entry of a list, to which each question adds something; a new one for those who have none. */
class LatestEntryEditor<E extends ResumeEntry> extends SectionEditor<E> {
  private readonly saveEntry: SaveEntry<E>;

  constructor(
    ref: Ref,
    make: E,
    private readonly section: SectionOf<readonly E[]>,
    save: SaveEntry<E>,
  ) {
    super(ref, make);
    this.saveEntry = resumeEntrySaver(this.entriesOf, save);
  }

  /**
   * An arrow function, because it is handed to resumeEntrySaver without its object and still needs
   * this.section.
   */
  private entriesOf = (resume: ResumeDetail) => resume[this.section] as readonly E[] | null;

  /**
   * Takes index 0 as the newest, so it relies on the order of the list. A null or empty list gives
   * undefined.
   */
  stored(resume: ResumeDetail) {
    return this.entriesOf(resume)?.[0];
  }

  /**
   * The state is read when the request is made. The entries that come back replace the list under
   * the same section key.
   */
  save = (): Promise<void> =>
    this.send(
      () => this.saveEntry(this.state),
      (resume, entries) => resume.with({ [this.section]: entries }),
    );
}

export const latestJobProvider = pageHolder(
  (ref) =>
    new LatestEntryEditor<ResumeWorkExperience>(
      ref,
      new ResumeWorkExperience(),
      'job_history_list',
      ResumeApi.saveWorkExperience,
    ),
  (editor) => {
    editor.load();
    keepDraft('latest job', editor, ResumeWorkExperience);
  },
);

export const latestSchoolProvider = pageHolder(
  (ref) =>
    new LatestEntryEditor<ResumeEducation>(ref, new ResumeEducation(), 'education_list', ResumeApi.saveEducation),
  (editor) => {
    editor.load();
    keepDraft('latest school', editor, ResumeEducation);
  },
);
