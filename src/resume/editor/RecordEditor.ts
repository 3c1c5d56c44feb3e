import { apiError } from '../../net/index.ts';
import { anything, record } from '../../records/index.ts';
import type { ResumeDetail } from '../../records/resume.ts';
import { family, pageHolder, pageStatus, type Ref } from '../../state/index.ts';
import { userIndexProvider } from '../../subjects/account/userIndex.ts';
import { SectionEditor } from '../../subjects/resume/SectionEditor.ts';

/** A record of the resume as the person has it before them. */
export class Edited<R> extends record('Edited', { record: anything, status: pageStatus, error: apiError }) {
  declare readonly record: R;
}

export interface Editable {
  with(changes: object): this;
}

export type Missing = string | null | false | undefined;

interface Rules<R> {
  /** Stands for what the resume doesn't have yet. */
  make: () => R;
  stored: (resume: ResumeDetail) => R | null | undefined;
  /** What the person is told to enter before it can be saved. */
  missing?: (record: R) => Missing;
  /** Without it the button that saves always works, and tells what is missing. */
  isReady?: (record: R) => boolean;
  save: (record: R) => Promise<unknown>;
  delete?: () => Promise<unknown>;
}

/**
 * Edits one record of the resume. What was entered lies on top of what is stored: when another page has saved a field
 * of the same record, it shows here and isn't sent back as it was.
 */
export class RecordEditor<R extends Editable> extends SectionEditor<Edited<R>> {
  private entered: Partial<R> = {};

  constructor(
    ref: Ref,
    private readonly rules: Rules<R>,
  ) {
    super(ref, new Edited<R>({ record: rules.make() }));
  }

  protected stored(resume: ResumeDetail) {
    const record = this.rules.stored(resume) ?? this.rules.make();
    return this.state.with({ record: record.with(this.entered) });
  }

  protected override follow(resume: ResumeDetail): void {
    if (!this.isChanged) this.entered = {};
    this.setState(this.stored(resume));
  }

  change = (changes: Partial<R>): void => {
    this.entered = { ...this.entered, ...changes };
    this.edit(this.state.with({ record: this.state.record.with(changes) }));
  };

  get missing(): Missing {
    return this.rules.missing?.(this.state.record);
  }

  get isReady(): boolean {
    return this.rules.isReady?.(this.state.record) ?? true;
  }

  /** How complete the resume is shows elsewhere too. */
  protected override async send(call: () => Promise<unknown>): Promise<boolean> {
    const done = await super.send(call);
    if (done) void userIndexProvider.holder.load();
    return done;
  }

  save = () => this.send(() => this.rules.save(this.state.record));

  /** Only what is stored can be deleted. */
  get delete(): (() => Promise<boolean>) | undefined {
    const { delete: remove } = this.rules;
    return remove && (() => this.send(remove));
  }
}

/** For a section of which there is one. */
export const sectionEditor = <R extends Editable>(rules: Rules<R>) =>
  pageHolder(
    (ref) => new RecordEditor<R>(ref, rules),
    (editor) => editor.load(),
  );

interface EntryRules<R> extends Omit<Rules<R>, 'stored' | 'delete'> {
  list: (resume: ResumeDetail) => readonly R[] | null;
  delete: (id: number) => Promise<unknown>;
}

/** For a section of several entries: one editor for each id, and without an id for a new entry. */
export const entryEditors = <R extends Editable & { readonly id: number | null }>({
  list,
  delete: remove,
  ...rules
}: EntryRules<R>) =>
  family((id: number | undefined) =>
    sectionEditor<R>({
      ...rules,
      stored: (resume) => (id === undefined ? null : list(resume)?.find((entry) => entry.id === id)),
      delete: id === undefined ? undefined : () => remove(id),
    }),
  );
