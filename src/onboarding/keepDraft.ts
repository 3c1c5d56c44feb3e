import { draftOf } from '../subjects/account/drafts.ts';
import type { Editable, SectionEditor } from '../subjects/resume/SectionEditor.ts';

/**
 * Goes on with what was entered before the app ended, and writes down what is entered from now on until it is saved.
 * Returns what stops it.
 */
export function keepDraft<S extends Editable>(
  part: string,
  editor: SectionEditor<S>,
  State: { fromJson(json: unknown): S },
): () => void {
  const draft = draftOf(part);
  const entered = draft.readAs<S>(State);
  if (entered) {
    const fields = Object.keys(draft.read() as object) as (keyof S)[];
    editor.change(Object.fromEntries(fields.map((field) => [field, entered[field]])) as Partial<S>);
  }
  return editor.listen(() => draft.write(editor.isChanged ? editor.entered : undefined));
}
