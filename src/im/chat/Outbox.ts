import { Files } from '../../platform/files.ts';
import { HostTimeoutError, within } from '../../platform/host.ts';
import { PageStatus } from '../../state/index.ts';
import { decodePicture } from '../../ui/media/pictures.ts';
import { uploadToObjectStorage } from '../../ui/media/uploads.ts';
import { localPictures } from '../cards/localPictures.ts';
import { newClientMessageId } from '../ImClient.ts';
import { ImFailure } from '../ImFailure.ts';
import { ImService } from '../ImService.ts';
import { MessageKind } from '../records.ts';
import type { ChatSessionHolder } from './ChatSessionHolder.ts';
import { OutgoingMessage } from './ChatSessionState.ts';

const UPLOAD_WITHIN = 60_000;

/** Messages on their way: in sight at once, and until they have arrived or are sent again. */
export class Outbox {
  constructor(private readonly chat: ChatSessionHolder) {}

  sendText = (text: string): Promise<void> => this.send(this.newMessage({ kind: MessageKind.text, content: { text } }));

  async sendImage(path: string): Promise<void> {
    const size = await readImageSize(path);
    const url = await Files.url(path);
    return this.send(this.newMessage({ kind: MessageKind.picture, path, content: { url, ...size } }));
  }

  private newMessage(values: Partial<OutgoingMessage>): OutgoingMessage {
    const { highestSeq, pageStatus } = this.chat.state;
    // While nobody knows what was said before, an old message could be taken for this one: only its answer settles it.
    const isKnown = highestSeq > 0 || pageStatus === PageStatus.dataFetchState;
    const after_seq = isKnown ? highestSeq : Number.MAX_SAFE_INTEGER;
    return new OutgoingMessage({ id: newClientMessageId(), after_seq, ...values });
  }

  /** Also once more, for a message that failed. Fails when it has not arrived. */
  async send(message: OutgoingMessage): Promise<void> {
    let sending = message.with({ failed: false });
    this.show(sending);
    try {
      if (sending.path) {
        const url = await uploadImage(sending.path);
        localPictures.set(url, `${sending.content.url}`);
        sending = sending.with({ path: null, content: { ...sending.content, url } });
        this.show(sending);
      }
      const { id, kind, content } = sending;
      const sent = await readyClient().sendMessage(content, kind, this.chat.peerUid, id);
      this.chat.history.appendSentMessage(sending, sent);
    } catch (failure) {
      if (this.isShown(sending)) this.show(sending.with({ failed: true }));
      await this.chat.load();
      // Found in the history, only the answer was lost; or it is on its way once more.
      if (this.chat.state.outgoing.some(({ id, failed }) => id === sending.id && failed)) throw failure;
    }
    // The first message of a chat begins the conversation.
    if (this.chat.state.convId === '') void this.chat.load();
  }

  private isShown = ({ id }: OutgoingMessage): boolean => this.chat.state.outgoing.some((one) => one.id === id);

  /** Takes the place of the message with the same id. */
  private show(message: OutgoingMessage): void {
    const { outgoing } = this.chat.state;
    this.chat.publish({
      outgoing: this.isShown(message)
        ? outgoing.map((one) => (one.id === message.id ? message : one))
        : [...outgoing, message],
    });
  }
}

/** There is none once the session has ended. */
function readyClient() {
  try {
    return ImService.requireClient();
  } catch {
    throw new ImFailure(5000, '消息服务未就绪，请稍后重试');
  }
}

async function uploadImage(path: string): Promise<string> {
  try {
    return (await within(UPLOAD_WITHIN, uploadToObjectStorage('im', path))).url;
  } catch (failure) {
    throw failure instanceof HostTimeoutError ? new ImFailure(5000, '图片上传超时，请重试') : failure;
  }
}

/** In pixels; none for a file that is no picture. */
async function readImageSize(path: string): Promise<{ w: number; h: number } | null> {
  try {
    const picture = await decodePicture(await Files.read(path));
    const size = { w: picture.width, h: picture.height };
    picture.close();
    return size;
  } catch {
    return null;
  }
}
