import { draftOf } from '../subjects/account/drafts.ts';
import type { SectionEditor, SectionState } from '../subjects/resume/SectionEditor.ts';

/**
 * Goes on with what was entered before the app ended, and writes down what is entered from now on until it is saved.
 * Returns what stops it.
 */
export function keepDraft<S extends SectionState>(
  part: string,
  editor: SectionEditor<S>,
  State: { fromJson(json: unknown): S },
): () => void {
  const draft = draftOf(part).read();
  if (draft) {
    try {
      editor.edit(State.fromJson(draft));
    } catch (error) {
      console.log(`[wizard] the draft of ${part} can't be read: ${(error as Error).name}`);
    }
  }
  return editor.listen((state) => {
    const { status, error, ...content } = { ...state };
    draftOf(part).write(editor.isChanged ? content : undefined);
  });
}
