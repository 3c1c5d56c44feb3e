import { list, record } from '../../records/index.ts';
import { type ResumeDetail, ResumeEducation, ResumeWorkExperience } from '../../records/resume.ts';
import { keptHolder, type Ref } from '../../state/index.ts';
import { ResumeApi } from '../../subjects/resume/ResumeApi.ts';
import { type Editable, SectionEditor } from '../../subjects/resume/SectionEditor.ts';
import { keepDraft } from '../keepDraft.ts';
import { resumeWizardProvider } from '../ResumeWizardController.ts';
import { reasonOf } from '../reasonOf.ts';

interface EntriesState<T> extends Editable {
  readonly entries: readonly T[];
}

interface Kind<T> {
  section: 'education_list' | 'job_history_list';
  make(): T;
  isComplete(entry: T): boolean;
  /** Takes the place of the stored list. */
  save(entries: readonly T[]): Promise<{ readonly data: readonly T[] | null }>;
}

/** A list that is filled in as a whole and saved at once. There is always an entry to begin with. */
class EntryListEditor<T extends Editable, S extends EntriesState<T>> extends SectionEditor<S> {
  constructor(
    ref: Ref,
    state: S,
    private readonly kind: Kind<T>,
  ) {
    super(ref, state.with({ entries: [kind.make()] }));
  }

  protected stored(resume: ResumeDetail) {
    const entries = (resume[this.kind.section] ?? []) as readonly unknown[] as readonly T[];
    return this.filled(entries.length > 0 ? entries : [this.kind.make()]);
  }

  private filled = (entries: readonly T[]) => ({ entries }) as Partial<S>;
  private take = (entries: readonly T[]) => this.change(this.filled(entries));

  changeEntry = (index: number, changes: Partial<T>) =>
    this.take(this.state.entries.map((entry, i) => (i === index ? entry.with(changes) : entry)));
  add = () => this.take([...this.state.entries, this.kind.make()]);
  remove = (index: number) => this.take(this.state.entries.filter((_, i) => i !== index));

  get isComplete(): boolean {
    return this.state.entries.length > 0 && this.state.entries.every(this.kind.isComplete);
  }

  /** Whatever the earlier steps could not send goes first. */
  save = async (): Promise<void> => {
    await resumeWizardProvider.holder.settle();
    try {
      await this.send(
        () => this.kind.save(this.state.entries),
        (resume, entries) => resume.with({ [this.kind.section]: entries }),
      );
    } catch (failure) {
      throw reasonOf(failure);
    }
  };
}

class EducationStepState extends record('EducationStepState', { entries: list(ResumeEducation).or([]) }) {}
class WorkExperienceStepState extends record('WorkExperienceStepState', {
  entries: list(ResumeWorkExperience).or([]),
}) {}

export const educationStepProvider = keptHolder(
  (ref) =>
    new EntryListEditor<ResumeEducation, EducationStepState>(ref, new EducationStepState(), {
      section: 'education_list',
      make: () => new ResumeEducation(),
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
      section: 'job_history_list',
      make: () => new ResumeWorkExperience(),
      isComplete: ({ company_name, job_name, department, job_content, start_time, end_time }) =>
        Boolean(company_name && job_name && department && job_content && start_time && end_time),
      save: ResumeApi.saveWorkExperienceList,
    }),
  (editor) => {
    editor.load();
    keepDraft('work', editor, WorkExperienceStepState);
  },
);
