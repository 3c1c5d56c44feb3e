import { list, record } from '../../records/index.ts';
import { draftOf } from '../../subjects/account/drafts.ts';
import { OutgoingMessage } from './ChatSessionState.ts';

class Unsent extends record('Unsent', { messages: list(OutgoingMessage).or([]) }) {}

/** What was said to somebody and has not arrived: it is there to be sent again, also after the app was closed. */
export function unsentTo(peerUid: string) {
  const draft = draftOf(`unsent ${peerUid}`);
  return {
    read: (): readonly OutgoingMessage[] =>
      (draft.readAs<Unsent>(Unsent)?.messages ?? []).map((message) => message.with({ failed: true })),
    /** A picture that is not uploaded yet can't be found again. */
    write(outgoing: readonly OutgoingMessage[]): void {
      const messages = outgoing.filter(({ path }) => !path);
      draft.write(messages.length > 0 ? new Unsent({ messages }) : undefined);
    },
  };
}
