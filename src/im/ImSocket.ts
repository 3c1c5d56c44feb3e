import { config } from '../platform/config.ts';
import { openSocket } from '../platform/http.ts';
import { asJsonMap, type JsonMap } from '../records/index.ts';
import { ImFailure } from './ImFailure.ts';
import { ImRole } from './records.ts';

export interface Frame {
  type: string;
  /** Pairs a request with its answer. */
  s?: number;
  d: JsonMap;
}

interface SocketUser {
  role: ImRole;
  token: () => Promise<string | null>;
  onFrame(frame: Frame): void;
  /** The service has greeted back: from now on frames can be sent. */
  onConnected(): void;
  onDisconnected(): void;
  onHeartbeat(): void;
}

const CLIENT_TAG = 'lanxiutong-app/1';
const READY_WITHIN = 8_000;
const HEARTBEAT = 30_000;
const BACK_OFF = [1_000, 2_000, 4_000, 8_000, 16_000, 30_000];

/** Keeps one live link to the messaging service: greets, beats, notices a silent link and opens it again. */
export class ImSocket {
  private state: 'idle' | 'opening' | 'connected' = 'idle';
  private socket: WebSocket | null = null;
  /** No automatic reconnect: closed on purpose, taken over elsewhere or refused. */
  private closedByUser = false;
  private connecting: { promise: Promise<void>; complete: () => void; fail: (failure: ImFailure) => void } | null =
    null;
  /** Numbers the openings, since each waits for the token and may be overtaken meanwhile. */
  private opening = 0;
  private reconnectAttempts = 0;
  private lastReceived = 0;
  private retryTimer?: Timer;
  private readyTimer?: Timer;
  private heartbeatTimer?: Timer;

  constructor(private readonly user: SocketUser) {}

  get isConnected(): boolean {
    return this.state === 'connected';
  }

  /** Ends when the service has greeted back. Whoever asks meanwhile waits for the same attempt, also for a retry's. */
  connect(): Promise<void> {
    if (this.isConnected) return Promise.resolve();
    this.closedByUser = false;
    if (!this.connecting) {
      let complete = () => {};
      let fail = (_: ImFailure) => {};
      const promise = new Promise<void>((resolve, reject) => {
        complete = resolve;
        fail = reject;
      });
      this.connecting = { promise, complete, fail };
    }
    const { promise } = this.connecting;
    if (this.state === 'idle') void this.openSocket();
    return promise;
  }

  private async openSocket(): Promise<void> {
    clearTimeout(this.retryTimer);
    this.state = 'opening';
    const opening = ++this.opening;
    let token: string | null;
    try {
      token = await this.user.token();
    } catch (error) {
      if (opening !== this.opening) return;
      this.state = 'idle';
      this.failConnect(new ImFailure(4001, `token 获取失败：${error}`));
      return;
    }
    if (opening !== this.opening) return;
    this.expectWithin(READY_WITHIN);
    try {
      this.listenTo(openSocket(this.address(token ?? '')));
    } catch {
      this.handleDisconnect();
    }
  }

  private address(token: string): string {
    const url = `wss://${config.apiHost}/im/ws?token=${encodeURIComponent(token)}`.replaceAll(' ', '');
    return this.user.role === ImRole.employer ? `${url}&audience=employer` : url;
  }

  private listenTo(socket: WebSocket): void {
    this.socket = socket;
    socket.binaryType = 'arraybuffer';
    // A socket that was given up may still speak; only the present one is heard.
    const ifCurrent = (run: () => void) => {
      if (this.socket === socket) run();
    };
    socket.onopen = () =>
      ifCurrent(() => {
        this.expectWithin(READY_WITHIN);
        this.sendRaw({ type: 'hello', d: { ver: 1, ua: CLIENT_TAG } });
      });
    socket.onmessage = ({ data }) => ifCurrent(() => this.onSocketData(data));
    socket.onerror = () => ifCurrent(() => this.handleDisconnect());
    socket.onclose = () => ifCurrent(() => this.handleDisconnect());
  }

  private onSocketData(data: string | ArrayBuffer): void {
    this.lastReceived = Date.now();
    const frame = readFrame(data);
    if (!frame) return;
    try {
      this.user.onFrame(frame);
    } catch (error) {
      console.log(`IM frame can't be read: ${frame.type} ${(error as Error).name}`);
    }
    if (frame.type === 'hello.ack') this.greeted();
  }

  private greeted(): void {
    clearTimeout(this.readyTimer);
    this.state = 'connected';
    this.reconnectAttempts = 0;
    this.startHeartbeat();
    this.connecting?.complete();
    this.connecting = null;
    this.user.onConnected();
  }

  private startHeartbeat(): void {
    clearInterval(this.heartbeatTimer);
    this.lastReceived = Date.now();
    this.heartbeatTimer = setInterval(() => this.heartbeatTick(), HEARTBEAT);
  }

  private heartbeatTick(): void {
    // Unlike the engine's own, this clock goes on while the phone sleeps, but it may be put back.
    if (Math.abs(Date.now() - this.lastReceived) > 3 * HEARTBEAT) {
      this.handleDisconnect();
    } else {
      this.trySend({ type: 'ping', d: {} });
      this.user.onHeartbeat();
    }
  }

  /** A link on which nothing comes though something was asked for is dead, long before the heartbeat notices. */
  renewIfSilentSince(time: number): void {
    if (this.isConnected && this.lastReceived <= time) this.handleDisconnect();
  }

  private expectWithin(milliseconds: number): void {
    clearTimeout(this.readyTimer);
    this.readyTimer = setTimeout(() => this.handleDisconnect(), milliseconds);
  }

  private handleDisconnect(): void {
    this.dropSocket();
    this.user.onDisconnected();
    this.failConnect(new ImFailure(5000, this.closedByUser ? '连接已关闭' : '连接已断开，等待自动重连'));
    if (!this.closedByUser) this.scheduleReconnect();
  }

  private scheduleReconnect(): void {
    const delay = BACK_OFF[Math.min(this.reconnectAttempts, BACK_OFF.length - 1)];
    this.retryTimer = setTimeout(() => {
      // Only these count: many who ask at once for a link that can't be had don't put off the next try.
      this.reconnectAttempts++;
      void this.openSocket();
    }, delay);
  }

  private dropSocket(): void {
    this.opening++;
    this.state = 'idle';
    clearTimeout(this.retryTimer);
    clearTimeout(this.readyTimer);
    clearInterval(this.heartbeatTimer);
    const { socket } = this;
    this.socket = null;
    socket?.close();
  }

  private failConnect(failure: ImFailure): void {
    this.connecting?.fail(failure);
    this.connecting = null;
  }

  private sendRaw(frame: Frame): void {
    this.socket?.send(JSON.stringify(frame));
  }

  /** False when there is no link to send over. */
  trySend(frame: Frame): boolean {
    if (!this.isConnected) return false;
    this.sendRaw(frame);
    return true;
  }

  /** Somebody else took over: when the service now closes the link, it stays closed. */
  stayClosed(): void {
    this.closedByUser = true;
  }

  /** The service doesn't accept this session; trying again would change nothing. */
  refuse(failure: ImFailure): void {
    this.closedByUser = true;
    this.failConnect(failure);
    this.handleDisconnect();
  }

  close(): void {
    this.closedByUser = true;
    this.dropSocket();
    this.failConnect(new ImFailure(5000, 'SDK closed'));
  }
}

type Timer = ReturnType<typeof setTimeout>;

function readFrame(data: string | ArrayBuffer): Frame | null {
  try {
    const text = typeof data === 'string' ? data : new TextDecoder('utf-8', { fatal: true }).decode(data);
    const frame = asJsonMap(JSON.parse(text));
    if (!frame) return null;
    const { type, s, d } = frame;
    return { type: String(type), ...(typeof s === 'number' && { s }), d: asJsonMap(d) ?? {} };
  } catch {
    return null;
  }
}
