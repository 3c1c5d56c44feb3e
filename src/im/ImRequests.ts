import type { JsonMap } from '../records/index.ts';
import type { ImFailure } from './ImFailure.ts';
import type { Frame } from './ImSocket.ts';

interface ImPendingAck {
  complete(answer: JsonMap | null): void;
  fail(failure: ImFailure): void;
}

const ANSWER_WITHIN = 3_000;

/** Frames that wait for the frame that answers them. */
export class ImRequests {
  private sequence = 0;
  private readonly pending = new Map<number, ImPendingAck>();

  constructor(private readonly trySend: (frame: Frame) => boolean) {}

  /**
   * The answer's data; null when the link brings none: it is lost, or no answer came in time, however many tries it got.
   * All tries have one number: a request keeps its place among those that a lost link sends back.
   */
  ask(type: string, d: JsonMap, tries = 1): Promise<JsonMap | null> {
    const s = this.nextSequence();
    if (!this.trySend({ type, s, d })) return Promise.resolve(null);
    return new Promise((resolve, reject) => {
      let timer: ReturnType<typeof setTimeout>;
      const wait = (left: number) => {
        timer = setTimeout(() => {
          if (left > 0 && this.trySend({ type, s, d })) wait(left - 1);
          else this.take(s)?.complete(null);
        }, ANSWER_WITHIN);
      };
      wait(tries - 1);
      this.pending.set(s, {
        complete(answer) {
          clearTimeout(timer);
          resolve(answer);
        },
        fail(failure) {
          clearTimeout(timer);
          reject(failure);
        },
      });
    });
  }

  /** The request with this number, once; an answer that comes too late finds none. */
  take(s: number | undefined): ImPendingAck | undefined {
    if (s === undefined) return undefined;
    const found = this.pending.get(s);
    this.pending.delete(s);
    return found;
  }

  /** The link is lost: whoever waits takes another way, in the order in which they asked. */
  sendAllBack(): void {
    for (const s of [...this.pending.keys()]) this.take(s)?.complete(null);
  }

  failAllPending(failure: ImFailure): void {
    for (const s of [...this.pending.keys()]) this.take(s)?.fail(failure);
  }

  private nextSequence(): number {
    this.sequence = (this.sequence % 1_000_000_000) + 1;
    return this.sequence;
  }
}
