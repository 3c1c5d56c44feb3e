import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createDice } from '../../server/kit/dice.ts';
import { held, int, record } from '../records/index.ts';
import { dropPersonalState, pageHolder, StateHolder } from '../state/index.ts';
import { AskerGoneError, LoadedHolder, listPage, loading, NotReachedError, PagedList, paging } from './index.ts';

// Loads and changes, lost requests, closed pages and sign-outs in any order: at last all stands still, and shows what is.

beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
});

const orders = Array.from({ length: 250 }, (_, i) => i + 1);
const STEPS = 16;
const passes = (milliseconds: number) => vi.advanceTimersByTimeAsync(milliseconds);

/** Takes its time both ways, and loses some requests before and some after they were done. */
class SlowNetwork {
  asked = 0;
  session = 0;
  isBad = true;

  constructor(private readonly roll: (sides: number) => number) {}

  async send<T>(work: () => T, mayGetLost: boolean): Promise<T> {
    this.asked++;
    const { session } = this;
    const fate = this.isBad && mayGetLost ? this.roll(6) : null;
    const travel = async (isLost: boolean) => {
      await new Promise((done) => setTimeout(done, this.roll(50)));
      if (session !== this.session) throw new AskerGoneError();
      if (isLost) throw new NotReachedError();
    };
    await travel(fate === 0);
    const answer = work();
    await travel(fate === 1);
    return answer;
  }

  /** Until everything has ended: nothing is asked for ever. */
  async comesToRest(): Promise<void> {
    await passes(10_000);
    const { asked } = this;
    await passes(10_000);
    expect(this.asked).toBe(asked);
  }
}

class Card extends record('Card', { name: int.or(0), post: int.or(0), elsewhere: int.or(0) }) {}
class CardState extends record('CardState', { data: Card, ...loading }) {}

test.each(orders)('a card that is changed here and elsewhere, order %i', async (seed) => {
  const { below: roll } = createDice(seed);
  const network = new SlowNetwork(roll);
  let stored = new Card();
  class CardHolder extends LoadedHolder<CardState> {
    protected fetch() {
      return network.send(() => ({ data: stored }), false);
    }
    save = (change: object, bringsCard: boolean) => {
      const store = () => {
        stored = stored.with(change);
        return { data: bringsCard ? stored : null };
      };
      return this.change(
        () => network.send(store, true),
        (card, answered = card.with(change)) => answered,
      );
    };
  }
  const holders: CardHolder[] = [];
  const provider = pageHolder(
    (ref) => {
      holders.push(new CardHolder(ref, new CardState()));
      return holders.at(-1)!;
    },
    (holder) => holder.load(),
  );

  const wrong: string[] = [];
  let seen = 0;
  const open = () =>
    provider.watch(({ data }) => {
      if (data && data.elsewhere < seen) wrong.push(`an older card after ${seen}`);
      seen = data?.elsewhere ?? seen;
    });
  const opened = [open()];
  const changing = new Set<string>();
  const change = async (field: 'name' | 'post', value: number) => {
    if (changing.has(field)) return;
    changing.add(field);
    const { session } = network;
    const isDone = await provider.holder.save({ [field]: value }, roll(2) === 0).then(
      () => true,
      () => false,
    );
    changing.delete(field);
    if (session !== network.session) return;
    if (isDone !== (stored[field] === value)) wrong.push(`told ${isDone}`);
  };
  const work: Promise<unknown>[] = [];
  for (let step = 1; step <= STEPS; step++) {
    await passes(roll(40));
    const what = roll(12);
    if (what < 4) work.push(provider.holder.load());
    else if (what < 8) work.push(change(what % 2 ? 'name' : 'post', step));
    else if (what < 10) stored = stored.with({ elsewhere: step });
    else if (what === 10) {
      const close = opened.pop();
      if (close) close();
      else opened.push(open());
    } else {
      network.session++;
      [stored, seen] = [new Card(), 0];
      dropPersonalState();
    }
  }
  await network.comesToRest();
  await Promise.all(work);
  expect(wrong).toEqual([]);
  if (opened.length > 0) expect(provider.read().data).toMatchObject({ name: stored.name, post: stored.post });
  opened.pop()?.();
  await passes(1);
  expect(holders.filter(({ alive }) => alive)).toEqual([]);
});

interface Person {
  id: number;
  isRead: boolean;
}
class PeopleState extends record('PeopleState', { people: held<readonly Person[]>([]), ...paging }) {}

test.each(orders)('a list that somebody reads while people come and go, order %i', async (seed) => {
  const { below: roll } = createDice(seed);
  const network = new SlowNetwork(roll);
  const page_size = 3;
  let stored: readonly Person[] = Array.from({ length: roll(25) }, (_, i) => ({ id: i + 1, isRead: false }));
  class PeopleHolder extends StateHolder<PeopleState> {
    readonly pages = new PagedList<PeopleState, 'people'>(this, 'people', async (page) => {
      const list = () => stored.slice((page - 1) * page_size, page * page_size);
      return listPage(await network.send(() => ({ list: list(), page_size }), true), page);
    });
  }
  const provider = pageHolder((ref) => new PeopleHolder(ref, new PeopleState()));
  const { holder } = provider;
  const { pages } = holder;
  const seenTwice: unknown[] = [];
  provider.watch(({ people }) => {
    if (new Set(people.map(({ id }) => id)).size < people.length) seenTwice.push(people);
  });
  const work: Promise<unknown>[] = [pages.refresh()];
  for (let step = 1; step <= STEPS; step++) {
    await passes(roll(60));
    const what = roll(12);
    if (what < 5) work.push(pages.loadMore());
    else if (what < 7) work.push(pages.refresh());
    else if (what === 7) work.push(pages.restart());
    else if (what < 10) {
      const gone = roll(stored.length + 1);
      stored = what === 8 ? [{ id: 100 + step, isRead: false }, ...stored] : stored.filter((_, i) => i !== gone);
      work.push(pages.renew());
    } else {
      const read = pages.items[roll(pages.items.length + 1)]?.id;
      const marked = (people: readonly Person[]) =>
        people.map((one) => (one.id === read ? { ...one, isRead: true } : one));
      stored = marked(stored);
      holder.setState(holder.state.with({ people: marked(pages.items) }));
    }
  }
  await network.comesToRest();
  await Promise.all(work);
  network.isBad = false;
  // Nobody is left out, whatever went wrong before.
  if (holder.state.error) void pages.refresh();
  await network.comesToRest();
  while (holder.state.footer !== 'noMore') {
    void pages.loadMore();
    await network.comesToRest();
  }
  expect(pages.items).toEqual(stored);
  expect(seenTwice).toEqual([]);
});
