import { describe, expect, test, vi } from 'vitest';
import type { Answer } from '../http/service.ts';
import { createDice } from '../kit/dice.ts';
import type { SeededRole } from '../people/sessions.ts';
import type { useAppPhone } from './appPhone.ts';

interface Holder {
  readonly state: object;
  fresh(): Promise<object>;
}

/** What a page shows, and the call that loads it. */
interface Shown {
  who: SeededRole;
  provider: { readonly holder: Holder; watch(run: () => void): () => void };
  loads: string;
  /** The part of the state that tells what the service has. */
  part: (state: never) => unknown;
}

export const shownBy = <H extends Holder>(
  who: SeededRole,
  provider: { readonly holder: H; watch(run: () => void): () => void },
  loads: string,
  part: (state: H['state']) => unknown,
): Shown => ({ who, provider, loads, part });

export type Make = () => Promise<unknown>;

/** The page that shows it, the call that makes it, what the person does, and what undoes it. */
export type Change = [on: Shown, call: string, make: Make, undo?: Make];

let count = 0;
/** Another number, and another text, each time: who saves the same twice changes nothing. */
export const next = (): number => ++count;
export const another = (text: string): string => `${text}${next()}`;

const fates: [how: string, answer: Answer][] = [
  ['answered', {}],
  ['never arrived', { drop: true }],
  ['lost', { lost: true }],
  ['told late', { late: 40 }],
];

const wasDone = (work: Promise<unknown>) =>
  work.then(
    () => true,
    () => false,
  );

const ORDERS = 15;

/**
 * Whatever becomes of the answer to a change, and whatever older load is on its way: the page shows at last what the
 * service has, and the person was told that it is done exactly when it is.
 */
export function testChanges(phone: ReturnType<typeof useAppPhone>, changes: readonly Change[]): void {
  describe.each(changes)('$1 $#', ({ who, provider, loads, part }, call, make, undo) => {
    test.each(fates)('%s', async (_, answer) => {
      await phone.start({ role: who });
      const close = provider.watch(() => {});
      const fresh = async () => JSON.stringify(part((await provider.holder.fresh()) as never));
      await fresh();
      if (undo) await wasDone(undo());
      const before = await fresh();
      // This load is answered before the change, and arrives after it.
      phone.service.answerNext(loads, { late: 30 });
      const asked = phone.service.requests.length;
      const older = provider.holder.fresh();
      await vi.waitFor(() => expect(phone.service.requests.length).toBeGreaterThan(asked), { interval: 1 });
      phone.service.answerNext(call, answer);
      const isToldDone = await wasDone(make());
      await wasDone(older);
      const shown = JSON.stringify(part(provider.holder.state as never));
      const now = await fresh();
      close();
      expect(shown).toBe(now);
      expect(isToldDone).toBe(now !== before);
    });
  });

  // Several at once, each with an answer of its own, while the page loads anew.
  test.each(Array.from({ length: ORDERS }, (_, i) => i + 1))('changes in any order, %i', async (seed) => {
    const { below: roll } = createDice(seed);
    const [{ who, provider, part }] = changes[roll(changes.length)]!;
    const own = changes.filter(([on]) => on.provider === provider);
    await phone.start({ role: who });
    const close = provider.watch(() => {});
    await provider.holder.fresh();
    const steps = Array.from({ length: 4 }, async () => {
      const [, call, make] = own[roll(own.length)]!;
      const [, answer] = fates[roll(fates.length)]!;
      const isLoad = roll(3) === 0;
      await new Promise((done) => setTimeout(done, roll(60)));
      if (isLoad) return provider.holder.fresh();
      phone.service.answerNext(call, answer);
      return make();
    });
    await Promise.allSettled(steps);
    await new Promise((done) => setTimeout(done, 100));
    const shown = JSON.stringify(part(provider.holder.state as never));
    phone.service.clear();
    const now = JSON.stringify(part((await provider.holder.fresh()) as never));
    close();
    expect(shown).toBe(now);
  });
}
