import { loginUserProvider } from '../../net/index.ts';
import { AppStorage } from '../../platform/AppStorage.ts';

interface Drafts {
  parts: Record<string, unknown>;
  /** What was stored when each part was written. */
  over?: Record<string, string | undefined>;
}

const KEY = 'drafts';
const writer = () => `${loginUserProvider.read().user?.id ?? ''}`;

/** By their writers: several people may use one phone. */
function readDrafts(): Record<string, Drafts | undefined> {
  try {
    const { user, parts, over, ...drafts } = JSON.parse(AppStorage.getString(KEY) || '{}');
    // Earlier versions kept those of one person only.
    return parts ? { [user ?? '']: { parts, over }, ...drafts } : drafts;
  } catch {
    // Cut off: there is nothing to go on with.
    return {};
  }
}

/** Only its writer gets a draft back. */
const ownDrafts = (): Drafts => readDrafts()[writer()] ?? { parts: {} };

/**
 * What was entered and the service doesn't have yet; it outlasts the app. `stored` says what the service has in its place:
 * when that is another by the time of reading, the newer one stands, and the draft is none any more.
 */
export const draftOf = (name: string, stored: () => unknown = () => null) => ({
  read(): unknown {
    const { parts, over = {} } = ownDrafts();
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
    const { parts, over } = ownDrafts();
    const next: Drafts = {
      parts: { ...parts, [name]: content },
      over: { ...over, [name]: content === undefined ? undefined : JSON.stringify(stored() ?? null) },
    };
    void AppStorage.setString(KEY, JSON.stringify({ ...readDrafts(), [writer()]: next }));
  },
});

/** Nothing that was typed outlasts its writer's account. */
export const dropDrafts = (): void =>
  void AppStorage.setString(KEY, JSON.stringify({ ...readDrafts(), [writer()]: undefined }));
