import { Files } from '../../platform/files.ts';
import { HostTimeoutError, within } from '../../platform/host.ts';
import { decodePicture } from '../../ui/media/pictures.ts';
import { uploadToObjectStorage } from '../../ui/media/uploads.ts';
import { localPictures } from '../cards/localPictures.ts';
import { newClientMessageId } from '../ImClient.ts';
import { ImService } from '../ImService.ts';
import { ImFailure, type ImSendAck } from '../records.ts';
import { OutgoingMessage } from './ChatSessionState.ts';

const UPLOAD_WITHIN = 60_000;

interface Chat {
  peerUid: string;
  highestSeq(): number;
  /** Takes the place of the message with the same id. */
  show(message: OutgoingMessage): void;
  sent(message: OutgoingMessage, ack: ImSendAck): void;
}

/** Messages on their way: in sight at once, and until they have arrived or are sent again. */
export class Outbox {
  constructor(private readonly chat: Chat) {}

  sendText = (text: string): Promise<string | null> => this.send(this.newMessage({ kind: 1, content: { text } }));

  async sendImage(path: string): Promise<string | null> {
    const size = await readImageSize(path);
    const url = await Files.url(path);
    return this.send(this.newMessage({ kind: 2, path, content: { url, ...size } }));
  }

  private newMessage(values: Partial<OutgoingMessage>): OutgoingMessage {
    return new OutgoingMessage({ id: newClientMessageId(), after_seq: this.chat.highestSeq(), ...values });
  }

  /** Null when it has arrived, else why not. */
  async send(message: OutgoingMessage): Promise<string | null> {
    let sending = message.with({ failed: false });
    this.chat.show(sending);
    try {
      if (sending.path) {
        const url = await uploadImage(sending.path);
        localPictures.set(url, `${sending.content.url}`);
        sending = sending.with({ path: null, content: { ...sending.content, url } });
        this.chat.show(sending);
      }
      this.chat.sent(sending, await this.deliver(sending));
      return null;
    } catch (failure) {
      this.chat.show(sending.with({ failed: true }));
      if (failure instanceof ImFailure) return failure.message;
      return message.kind === 2 ? '图片发送失败，请重试' : '发送失败，请重试';
    }
  }

  private async deliver({ id, kind, content }: OutgoingMessage): Promise<ImSendAck> {
    const client = ImService.openClient();
    if (!client) throw new ImFailure(5000, '消息服务未就绪，请稍后重试');
    const wasLive = client.isConnected;
    try {
      return await client.sendMessage(content, kind, this.chat.peerUid, id);
    } catch (failure) {
      // The link broke before it answered: the same message over REST tells whether it has arrived.
      if (!wasLive || client.isConnected || client !== ImService.client) throw failure;
      return client.sendMessage(content, kind, this.chat.peerUid, id);
    }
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
