import { loginUserProvider } from '../../net/index.ts';
import { AppStorage } from '../../platform/AppStorage.ts';

interface Drafts {
  user: number | null;
  parts: Record<string, unknown>;
  /** What was stored when each part was written. */
  over?: Record<string, string | undefined>;
}

const KEY = 'drafts';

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

/**
 * What was entered and the service doesn't have yet; it outlasts the app. `stored` says what the service has in its place:
 * when that is another by the time of reading, the newer one stands, and the draft is none any more.
 */
export const draftOf = (name: string, stored: () => unknown = () => null) => ({
  read(): unknown {
    const { parts, over = {} } = readDrafts();
    return (over[name] ?? 'null') === JSON.stringify(stored() ?? null) ? parts[name] : undefined;
  },
  /** As a record; null when there is none that this version of the app can read. */
  readAs<R>(Shape: { fromJson(json: unknown): R }): R | null {
    const draft = this.read();
    try {
      return draft === undefined ? null : Shape.fromJson(draft);
    } catch (error) {
      console.log(`the draft of ${name} can't be read: ${(error as Error).name}`);
      return null;
    }
  },
  /** Undefined when there is nothing left to keep. */
  write(content: unknown): void {
    const { user, parts, over } = readDrafts();
    const next: Drafts = {
      user,
      parts: { ...parts, [name]: content },
      over: { ...over, [name]: content === undefined ? undefined : JSON.stringify(stored() ?? null) },
    };
    void AppStorage.setString(KEY, JSON.stringify(next));
  },
});
