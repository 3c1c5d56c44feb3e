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
  const kept = draft.read();
  if (kept) {
    try {
      const entered = State.fromJson(kept);
      const fields = Object.keys(kept) as (keyof S)[];
      editor.change(Object.fromEntries(fields.map((field) => [field, entered[field]])) as Partial<S>);
    } catch (error) {
      console.log(`[wizard] the draft of ${part} can't be read: ${(error as Error).name}`);
    }
  }
  return editor.listen(() => draft.write(editor.isChanged ? editor.entered : undefined));
}
