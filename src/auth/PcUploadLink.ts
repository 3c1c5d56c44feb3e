import { loadStoredLoginUser } from '../net/index.ts';
import { config } from '../platform/config.ts';
import { within } from '../platform/host.ts';
import { openSocket } from '../platform/http.ts';
import { asJsonMap, asStringOrEmpty, type JsonMap } from '../records/index.ts';
import { PcLinkSigner } from './PcLinkSigner.ts';

/** How many seconds a code on the web page counts. */
const LIFETIME = 300;
/** How many milliseconds somebody who has scanned a code waits for a connection that is being made. */
const PATIENCE = 5000;

const now = () => Math.floor(Date.now() / 1000);

interface PageCode {
  /** Names the page at the relay. */
  clientId: string;
  /** The page gave its name as a number, and wants it back as one. */
  isNumber: boolean;
}

/** Numbers may have more digits than the engine can count with. */
const CLIENT_NUMBER = /("clientId"\s*:\s*)(-?\d+)(?=\s*[,}])/;

/** Reads the code of the upload page: null for any other text, a message for one that doesn't count. */
export async function readPageCode(text: string): Promise<PageCode | { refusal: string } | null> {
  const isNumber = CLIENT_NUMBER.test(text);
  let payload: JsonMap | null;
  try {
    payload = asJsonMap(JSON.parse(text.replace(CLIENT_NUMBER, '$1"$2"')));
  } catch {
    return null;
  }
  if (!payload) return null;
  const { timestamp, nonceStr, clientId, signature } = payload;
  const expected = await PcLinkSigner.sign({ timestamp, nonceStr, clientId });
  if (expected !== signature) return { refusal: '数据签名错误，请重试' };
  if (!/^-?\d+$/.test(asStringOrEmpty(timestamp)) || typeof clientId !== 'string') return null;
  if (now() - Number(timestamp) > LIFETIME) return { refusal: '二维码已过期，请刷新二维码重试' };
  return { clientId, isNumber };
}

/** The way through the web host to the page in the computer's browser. */
export class PcUploadLink {
  private relaySocket: WebSocket | null = null;
  private opening: Promise<boolean> | null = null;
  private closed = false;

  /** False when the web host can't be reached. */
  connectRelay(): Promise<boolean> {
    this.opening ??= this.openRelay().finally(() => {
      this.opening = null;
    });
    return this.opening;
  }

  private async openRelay(): Promise<boolean> {
    const entries = { nonceStr: PcLinkSigner.randomNonce(), timestamp: `${now()}` };
    const query = new URLSearchParams({ ...entries, signature: await PcLinkSigner.sign(entries) });
    return new Promise((done) => {
      const socket = openSocket(`wss://${config.webHost}/wss?${query}`);
      socket.onopen = () => {
        if (this.closed) socket.close();
        else this.relaySocket = socket;
        done(true);
      };
      // What arrives may hold a session, so only that something came is noted.
      socket.onmessage = () => console.log('[relay] a frame came');
      const ended = () => {
        if (this.relaySocket === socket) this.relaySocket = null;
        done(this.closed);
      };
      socket.onerror = ended;
      socket.onclose = ended;
    });
  }

  /** Signs the person in on the page. False when there is no way to it now. */
  async notify({ clientId, isNumber }: PageCode): Promise<boolean> {
    if (this.opening) await within(PATIENCE, this.opening).catch(() => {});
    const token = loadStoredLoginUser()?.token;
    if (!token) return true;
    const data = {
      token,
      timestamp: `${now()}`,
      client_id: clientId,
      nonceStr: PcLinkSigner.randomNonce(),
      redirect: 'atta',
    };
    const signed = { ...data, signature: await PcLinkSigner.sign(data) };
    const message = JSON.stringify({ type: 'notify', data: signed });
    this.relaySocket?.send(
      isNumber ? message.replace(`"client_id":"${clientId}"`, `"client_id":${clientId}`) : message,
    );
    return this.relaySocket !== null;
  }

  close(): void {
    this.closed = true;
    this.relaySocket?.close();
  }
}
