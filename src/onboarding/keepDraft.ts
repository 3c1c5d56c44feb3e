import { draftOf } from '../subjects/account/drafts.ts';
import { resumeDetailProvider } from '../subjects/resume/resumeDetail.ts';
import type { Editable, SectionEditor } from '../subjects/resume/SectionEditor.ts';

/**
 * What is entered outlasts the app until it is saved. As soon as the resume is there to compare it with, the form goes on
 * with each field of which the resume says nothing newer. Returns what puts it aside for another time.
 */
export function keepDraft<S extends Editable>(
  form: string,
  editor: SectionEditor<S>,
  State: { new (): S; fromJson(json: unknown): S },
): () => void {
  const stored = () => (editor.stored(resumeDetailProvider.read().data!) ?? {}) as Partial<S> & { id?: unknown };
  const drafts = (Object.keys(new State()) as (keyof S & string)[]).map((field) => {
    // Another job's field is another one, though it may say the same.
    const draft = draftOf(`${form} ${field}`, () => [stored().id, stored()[field]]);
    const value = { fromJson: (json: unknown) => State.fromJson({ [field]: json })[field] };
    return { field, read: () => draft.readAs(value) ?? undefined, write: draft.write };
  });
  let last: Partial<S> = {};
  /** Whatever was entered here: it is no news when the resume comes to say so. */
  const said = new Set<string>();
  const keep = () => {
    const { entered } = editor;
    const textOf = (field: keyof S, fields: Partial<S>) => `${String(field)} ${JSON.stringify(fields[field])}`;
    for (const { field, write } of drafts) {
      const isNew = entered[field] !== last[field];
      if (isNew || (entered[field] !== undefined && said.has(textOf(field, stored())))) write(entered[field]);
      said.add(textOf(field, entered));
    }
    last = entered;
  };
  const begin = () => {
    if (!resumeDetailProvider.read().data) return;
    stop();
    editor.change({ ...Object.fromEntries(drafts.map(({ field, read }) => [field, read()])), ...editor.entered });
    keep();
    stop = editor.listen(keep);
  };
  let stop = resumeDetailProvider.watch(begin);
  begin();
  return () => {
    stop();
    editor.discard();
  };
}
