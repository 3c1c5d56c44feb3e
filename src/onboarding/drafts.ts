import { loginUserProvider } from '../net/index.ts';
import { AppStorage } from '../platform/AppStorage.ts';
import type { SectionEditor, SectionState } from '../subjects/resume/SectionEditor.ts';

interface Drafts {
  user: number | null;
  parts: Record<string, unknown>;
}

const KEY = 'resumeDraft';

/** Only its writer gets a draft back. */
function readDrafts(): Drafts {
  const user = loginUserProvider.read().user?.id ?? null;
  try {
    const stored = JSON.parse(AppStorage.getString(KEY) || 'null') as Drafts | null;
    if (stored && stored.user === user) return stored;
  } catch {
    // Written by another version, or cut off: there is nothing to go on with.
  }
  return { user, parts: {} };
}

function writeDraft(part: string, content: unknown): void {
  const { user, parts } = readDrafts();
  void AppStorage.setString(KEY, JSON.stringify({ user, parts: { ...parts, [part]: content } }));
}

/**
 * Goes on with what was entered before the app ended, and writes down what is entered from now on until it is saved.
 * Returns what stops it.
 */
export function keepDraft<S extends SectionState>(
  part: string,
  editor: SectionEditor<S>,
  State: { fromJson(json: unknown): S },
): () => void {
  const draft = readDrafts().parts[part];
  if (draft) {
    try {
      editor.edit(State.fromJson(draft));
    } catch (error) {
      console.log(`[wizard] the draft of ${part} can't be read: ${(error as Error).name}`);
    }
  }
  return editor.listen((state) => {
    const { status, error, ...content } = { ...state };
    writeDraft(part, editor.isChanged ? content : undefined);
  });
}

export const dropDrafts = (): void => void AppStorage.remove(KEY);
