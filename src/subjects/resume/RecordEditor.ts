import type { ResumeDetail } from '../../records/resume.ts';
import { family, pageHolder, type Ref } from '../../state/index.ts';
import { deleteEntry, type SectionOf } from './resumeChanges.ts';
import { resumeDetailProvider } from './resumeDetail.ts';
import { type ResumeEntry, resumeEntrySaver } from './resumeEntrySaver.ts';
import { type Editable, SectionEditor } from './SectionEditor.ts';

export type Missing = string | null | false | undefined;

interface Rules<R, D> {
  /** Stands for what the resume doesn't have yet. */
  make: () => R;
  /** What the person is told to enter before it can be saved. */
  missing?: (record: R) => Missing;
  /** Without it the button that saves always works, and tells what is missing. */
  canSave?: (record: R) => boolean;
  /** The service answers with the whole section; some keep what isn't sent, and need only what was entered. */
  save: (record: R, entered: Partial<R>) => Promise<{ readonly data: D }>;
  /** Where more than the section follows from the answer. */
  made?(resume: ResumeDetail, answered: NonNullable<D> | undefined): ResumeDetail;
}

interface RecordRules<R, D> extends Rules<R, D> {
  stored: (resume: ResumeDetail) => R | null | undefined;
  /** Only what is stored can be deleted. */
  delete?: () => Promise<void>;
}

/** Edits one record in a section of the resume. */
export class RecordEditor<R extends Editable> extends SectionEditor<R> {
  constructor(
    ref: Ref,
    private readonly section: keyof ResumeDetail,
    private readonly rules: RecordRules<R, unknown>,
  ) {
    super(ref, rules.make());
  }

  stored(resume: ResumeDetail) {
    return this.rules.stored(resume);
  }

  get missing(): Missing {
    return this.rules.missing?.(this.state);
  }

  get canSave(): boolean {
    return this.rules.canSave?.(this.state) ?? true;
  }

  save = async (): Promise<void> => {
    const show = (resume: ResumeDetail, answered: unknown) => resume.with({ [this.section]: answered });
    const { entered } = this;
    if (this.isChanged) await this.send((record) => this.rules.save(record, entered), this.rules.made ?? show);
  };

  get delete(): (() => Promise<void>) | undefined {
    return this.rules.delete;
  }
}

/** For a record that is made of what a section has. */
export const recordEditor = <R extends Editable>(section: keyof ResumeDetail, rules: () => RecordRules<R, unknown>) =>
  pageHolder(
    (ref) => new RecordEditor<R>(ref, section, rules()),
    (editor) => editor.load(),
  );

/** For a section of which there is one. */
export const sectionEditor = <R extends Editable>(section: SectionOf<R>, rules: Rules<R, R | null>) =>
  recordEditor<R>(section, () => ({ ...rules, stored: (resume) => (resume[section] as R | null) ?? rules.make() }));

interface EntryRules<R> extends Rules<R, readonly R[] | null> {
  save: (entry: R) => Promise<{ readonly data: readonly R[] | null }>;
  delete: (id: number) => Promise<{ readonly data: readonly R[] | null }>;
}

/** For a section of several entries: one editor for each id, and without an id for a new entry. */
export const entryEditors = <R extends ResumeEntry>(
  section: SectionOf<readonly R[]>,
  { delete: remove, ...rules }: EntryRules<R>,
) => {
  const list = (resume: ResumeDetail) => resume[section] as readonly R[] | null;
  /** What was written about an entry that another phone has deleted meanwhile is added anew. */
  const asStored = (entry: R): R => {
    const { data } = resumeDetailProvider.read();
    const isGone = data && !list(data)?.some(({ id }) => id === entry.id);
    return isGone ? entry.with({ id: null }) : entry;
  };
  return family((id: number | undefined) =>
    recordEditor<R>(section, () => {
      const save = resumeEntrySaver(list, rules.save);
      return {
        ...rules,
        stored: (resume) => (id === undefined ? null : list(resume)?.find((entry) => entry.id === id)),
        save: (entry) => save(asStored(entry)),
        delete: id === undefined ? undefined : () => deleteEntry(section, id, remove),
      };
    }),
  );
};
