import { pause } from '../platform/host.ts';

interface Following {
  /** Milliseconds before each question. */
  every: number;
  times: number;
  /** Somebody still wants to know. */
  isWanted: () => boolean;
  /** True when there is nothing more to ask. A failure is no answer. */
  ask: () => Promise<boolean>;
}

/** Follows work of the service: one question after the other, so that no slow reply undoes a newer one. */
export async function follow({ every, times, isWanted, ask }: Following): Promise<void> {
  for (let asked = 0; asked < times; asked++) {
    await pause(every);
    if (!isWanted() || (await ask().catch(() => false))) return;
  }
}
