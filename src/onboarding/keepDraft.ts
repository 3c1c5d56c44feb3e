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
  const drafts = (Object.keys(new State()) as (keyof S & string)[]).map((field) => {
    const stored = () => {
      const section = editor.stored(resumeDetailProvider.read().data!) as (Partial<S> & { id?: unknown }) | null;
      // Another job's field is another one, though it may say the same.
      return [section?.id, section?.[field]];
    };
    const draft = draftOf(`${form} ${field}`, stored);
    const value = { fromJson: (json: unknown) => State.fromJson({ [field]: json })[field] };
    return { field, read: () => draft.readAs(value) ?? undefined, write: draft.write };
  });
  let last: Partial<S> = {};
  const keep = () => {
    const { entered } = editor;
    for (const { field, write } of drafts) if (entered[field] !== last[field]) write(entered[field]);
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
