import { isStoredAs } from '../../net/index.ts';
import { deepEqual } from '../../records/index.ts';
import { type ResumeDetail, ResumeEducation, ResumeWorkExperience } from '../../records/resume.ts';
import { pageHolder, type Ref, StateHolder } from '../../state/index.ts';
import { draftOf } from '../../subjects/account/drafts.ts';
import { ResumeApi } from '../../subjects/resume/ResumeApi.ts';
import { changeResume, type SectionOf } from '../../subjects/resume/resumeChanges.ts';
import { resumeDetailProvider } from '../../subjects/resume/resumeDetail.ts';
import type { ResumeEntry } from '../../subjects/resume/resumeEntrySaver.ts';
import { resumeWizardProvider } from '../ResumeWizardController.ts';
import { reasonOf } from '../reasonOf.ts';

interface Kind<T> {
  section: SectionOf<readonly T[]>;
  Entry: { new (): T; fromJson(json: unknown): T };
  isComplete(entry: T): boolean;
  /** Takes the place of the stored list. */
  save(entries: readonly T[]): Promise<{ readonly data: readonly T[] | null }>;
}

const isIn = (entries: readonly ResumeEntry[], { id }: ResumeEntry) =>
  id !== null && entries.some((entry) => entry.id === id);

/** The list as it is `now`, with what was changed, taken away and added to it here since it was as `before`. */
function merged<T extends ResumeEntry>(before: readonly T[], own: readonly T[], now: readonly T[]): readonly T[] {
  const changed = own.filter((entry) => !before.includes(entry));
  return [
    ...now
      .filter((entry) => isIn(own, entry) || !isIn(before, entry))
      .map((entry) => changed.find(({ id }) => id === entry.id) ?? entry),
    // What was written about an entry that is gone by now is added anew.
    ...changed.filter((entry) => !isIn(now, entry)).map((entry) => entry.with({ id: null })),
  ];
}

/**
 * A list that is filled in as a whole and saved at once. The stored entries come first, whoever changes them meanwhile;
 * new ones outlast the app until they are saved. There is always an entry to begin with.
 */
class EntryListEditor<T extends ResumeEntry> extends StateHolder<readonly T[]> {
  private stored: readonly T[] = [];
  private entries: readonly T[];
  private readonly draft;

  constructor(
    ref: Ref,
    private readonly kind: Kind<T>,
  ) {
    super(ref, [new kind.Entry()]);
    this.draft = draftOf(kind.section);
    const Entries = { fromJson: (kept: unknown) => (kept as unknown[]).map((entry) => kind.Entry.fromJson(entry)) };
    this.entries = this.draft.readAs(Entries) ?? [];
  }

  load = (): void => {
    this.ref.listen(resumeDetailProvider, this.follow, ({ data }) => data);
    this.follow(this.ref.read(resumeDetailProvider).data);
  };

  private follow = (resume: ResumeDetail | null): void => {
    if (!resume) return;
    const before = this.stored;
    this.stored = (resume[this.kind.section] as readonly T[] | null) ?? [];
    const added = this.stored.filter((entry) => !isIn(before, entry));
    // A new one may have been saved, though no answer came.
    const isSaved = (entry: T) => !entry.id && this.kind.isComplete(entry) && added.some(isStoredAs(entry));
    const own = this.entries.filter((entry) => !isSaved(entry));
    this.show(merged(before, own, this.stored));
  };

  private show(entries: readonly T[]): void {
    this.entries = entries;
    this.setState(entries.length > 0 ? entries : [new this.kind.Entry()]);
  }

  private take(entries: readonly T[]): void {
    this.show(entries);
    const begun = entries.filter((entry) => !entry.id && Object.values(entry).some(Boolean));
    this.draft.write(begun.length > 0 ? begun : undefined);
  }

  changeEntry = (index: number, changes: Partial<T>) =>
    this.take(this.state.map((entry, i) => (i === index ? entry.with(changes) : entry)));
  add = () => this.take([...this.state, new this.kind.Entry()]);
  remove = (index: number) => this.take(this.state.filter((_, i) => i !== index));
  /** Goes back to what is stored. */
  discard = () => this.take(this.stored);
  /** What was begun is not gone on with another time. */
  forget = () => this.draft.write(undefined);

  get isComplete(): boolean {
    return this.state.every(this.kind.isComplete);
  }

  get isChanged(): boolean {
    return !deepEqual(this.entries, this.stored);
  }

  /** Whatever the earlier steps could not send goes first. */
  save = async (): Promise<void> => {
    await resumeWizardProvider.holder.settle();
    try {
      // Another phone may have added an entry, which this list would take away.
      await resumeDetailProvider.holder.fresh();
      const show = (resume: ResumeDetail, entries?: readonly T[]) => resume.with({ [this.kind.section]: entries });
      if (this.isChanged) await changeResume(() => this.kind.save(this.entries), show);
    } catch (failure) {
      // When only the answer got lost, the resume has it all by now.
      if (this.isChanged) throw reasonOf(failure);
    }
    this.discard();
  };
}

export const educationStepProvider = pageHolder(
  (ref) =>
    new EntryListEditor<ResumeEducation>(ref, {
      section: 'education_list',
      Entry: ResumeEducation,
      isComplete: ({ school, profess, education, education_type, training_type, start_time, end_time }) =>
        Boolean(school && profess && education && education_type && training_type && start_time && end_time),
      save: ResumeApi.saveEducationList,
    }),
  (editor) => editor.load(),
);

export const workExperienceStepProvider = pageHolder(
  (ref) =>
    new EntryListEditor<ResumeWorkExperience>(ref, {
      section: 'job_history_list',
      Entry: ResumeWorkExperience,
      isComplete: ({ company_name, job_name, department, job_content, start_time, end_time }) =>
        Boolean(company_name && job_name && department && job_content && start_time && end_time),
      save: ResumeApi.saveWorkExperienceList,
    }),
  (editor) => editor.load(),
);
