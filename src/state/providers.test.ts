import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { int, record, text } from '../records/index.ts';
import {
  asyncValue,
  derived,
  dropPersonalState,
  family,
  keptHolder,
  pageHolder,
  type Ref,
  type Source,
  StateHolder,
  valueCell,
} from './index.ts';

beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
});

const passes = (milliseconds = 0) => vi.advanceTimersByTimeAsync(milliseconds);

/** Loads one answer after another; a test decides when each arrives. */
class Loader extends StateHolder<string> {
  readonly answers: ((text: string) => void)[] = [];

  constructor(
    ref: Ref,
    readonly source = '',
  ) {
    super(ref, 'new');
  }

  load = async () => {
    const counts = this.begin();
    const answer = await new Promise<string>((resolve) => this.answers.push(resolve));
    if (counts()) this.setState(`${this.source}${answer}`);
  };
}

const seenBy = <S>(provider: Source<S>) => {
  const seen: S[] = [];
  return { seen, leave: provider.watch((state) => seen.push(state)) };
};

const holdsForMinute = (create: (ref: Ref) => StateHolder<number>) =>
  pageHolder((ref) => {
    ref.holdFor(60_000);
    return create(ref);
  });

test.each([
  ['a kept holder stays', keptHolder, [1, 1, 1]],
  ['a page holder goes with its last watcher', pageHolder, [1, 2, 3]],
  ['a held one stays for its time and then goes unwatched', holdsForMinute, [1, 1, 2]],
])('%s', async (_, provide, expected) => {
  let made = 0;
  const provider = provide((ref: Ref) => new StateHolder(ref, ++made));
  const visit = async () => {
    const leave = provider.watch(() => {});
    await passes();
    const state = provider.read();
    leave();
    await passes();
    return state;
  };
  const soon = [await visit(), await visit()];
  await passes(60_001);
  expect([...soon, await visit()]).toEqual(expected);
});

test('a family has one holder for each argument, whatever object carries it', () => {
  class JobKey extends record('JobKey', { id: int, from: text }) {}
  const jobs = family((key: JobKey | string | number | null) => valueCell(String(key)));
  const key = new JobKey({ id: 7, from: 'feed' });
  expect(jobs(key.with({}))).toBe(jobs(key));
  const others = [key.with({ from: 'chat' }), new JobKey({ id: 7 }), '7', 7, 0, '', null];
  expect(new Set([key, ...others].map(jobs)).size).toBe(others.length + 1);

  for (const one of [7, null]) jobs(one).holder.setState('changed');
  jobs.invalidate();
  expect([jobs(7).read(), jobs(null).read()]).toEqual(['7', 'null']);
});

test('a holder is made anew, and loads again, when the part of a source that it watches changes', async () => {
  const city = valueCell({ id: 1, name: '杭州' });
  const word = valueCell('护士');
  const jobs = pageHolder(
    (ref) => new Loader(ref, `${ref.watch(city, ({ id }) => id)}${ref.read(word)}`),
    (holder) => holder.load(),
  );
  const { seen, leave } = seenBy(jobs);
  const first = jobs.holder;
  first.answers[0]!('a');
  await passes();
  city.holder.setState({ id: 1, name: '杭州市' });
  word.holder.setState('医生');
  expect(jobs.holder).toBe(first);

  city.holder.setState({ id: 2, name: '宁波' });
  expect(jobs.holder).not.toBe(first);
  expect([first.alive, jobs.holder.answers.length]).toEqual([false, 1]);
  jobs.holder.answers[0]!('b');
  await passes();
  expect(seen).toEqual(['1护士a', 'new', '2医生b']);

  leave();
  await passes();
  const gone = jobs.holder;
  await passes();
  city.holder.setState({ id: 3, name: '温州' });
  expect(gone.alive).toBe(false);
});

test('replies that are overtaken, or arrive after their holder has gone, are dropped', async () => {
  const provider = keptHolder((ref) => new Loader(ref));
  const { seen } = seenBy(provider);
  const old = provider.holder;
  for (let i = 0; i < 2; i++) void old.load();
  old.answers[1]!('newer');
  await passes();
  old.answers[0]!('older');
  await passes();
  void old.load();
  provider.invalidate();
  old.answers[2]!('late');
  await passes();
  expect(seen).toEqual(['newer', 'new']);
});

test('what a holder took is given back, also when it is taken after its end or its making fails', async () => {
  const source = valueCell(0);
  const given = vi.fn();
  let late: Ref | null = null;
  const provider = pageHolder((ref) => {
    late = ref;
    ref.onDispose(given);
    if (ref.watch(source) === 1) throw new Error('no');
    return new StateHolder(ref, 'made');
  });
  provider.read();
  await passes();
  expect(given).toHaveBeenCalledTimes(1);
  late!.onDispose(given);
  late!.watch(source);
  expect(given).toHaveBeenCalledTimes(2);
  source.holder.setState(1);
  expect(() => provider.read()).toThrow('no');
  expect(given).toHaveBeenCalledTimes(3);
  source.holder.setState(2);
  expect(provider.read()).toBe('made');
});

test('who comes back to a held one finds it as it was, and has it loaded anew', async () => {
  const load = vi.fn();
  const provider = pageHolder((ref) => {
    ref.holdFor(60_000);
    return new StateHolder(ref, {});
  }, load);
  const [first, second] = [provider.watch(() => {}), provider.watch(() => {})];
  const found = provider.read();
  // The view that waits gives way to the one that shows the content.
  first();
  second();
  provider.watch(() => {})();
  expect(load).toHaveBeenCalledTimes(1);
  await passes();
  provider.watch(() => {});
  expect(provider.read()).toBe(found);
  expect(load).toHaveBeenCalledTimes(2);
});

test('watchers hear of every new object, but of a selected or derived value only when it differs', () => {
  const person = valueCell({ name: '林晓雨', tags: ['急诊'] });
  const tags = derived((ref) => ref.watch(person).tags);
  const heard = { whole: 0, selected: 0, derived: 0 };
  person.watch(() => heard.whole++);
  person.watch(
    () => heard.selected++,
    (state) => state.tags,
  );
  tags.watch(() => heard.derived++);
  const same = { name: '林晓雨', tags: ['急诊'] };
  person.holder.setState(same);
  person.holder.setState(same);
  expect(heard).toEqual({ whole: 1, selected: 0, derived: 0 });
  person.holder.updateState((state) => ({ ...state, tags: ['急诊', '夜班'] }));
  expect(heard).toEqual({ whole: 2, selected: 1, derived: 1 });
});

test('a failing listener keeps nobody else from hearing, and its error comes out', () => {
  const cell = valueCell(0, { ofDevice: true });
  const heard: number[] = [];
  cell.watch(() => {
    throw new Error('first');
  });
  cell.watch((state) => heard.push(state));
  expect(() => cell.holder.setState(1)).toThrow('first');
  cell.watch(() => {
    throw new Error('second');
  });
  expect(() => cell.holder.setState(2)).toThrow(AggregateError);
  expect(heard).toEqual([1, 2]);
});

test('an asynchronous value serves all readers and keeps its last data through a reload', async () => {
  let answer: () => Promise<string> = async () => 'vip';
  const make = vi.fn(() => answer());
  const status = asyncValue(make);
  expect(status.read()).toEqual({ loading: true, data: null, error: null });
  await passes();
  expect(status.read()).toEqual({ loading: false, data: 'vip', error: null });
  expect(make).toHaveBeenCalledTimes(1);

  answer = () => {
    throw new Error('offline');
  };
  status.invalidate();
  expect(status.read()).toMatchObject({ loading: true, data: 'vip' });
  await passes();
  expect(status.read()).toMatchObject({ loading: false, data: 'vip', error: new Error('offline') });

  dropPersonalState();
  expect(status.read()).toMatchObject({ loading: true, data: null });
});

test('the next person finds nothing of the last, and what is in sight loads for the new one', () => {
  const person = valueCell('A', { ofDevice: true });
  const theme = valueCell('light', { ofDevice: true });
  const picked = valueCell('');
  const orders = keptHolder((ref) => new StateHolder(ref, `orders of ${ref.read(person)}`));
  const summary = pageHolder((ref) => new StateHolder(ref, `${ref.read(person)}: ${ref.read(orders)}`));
  const { seen } = seenBy(summary);
  theme.holder.setState('dark');
  picked.holder.setState('杭州');
  dropPersonalState(() => person.holder.setState('B'));
  expect([theme.read(), picked.read(), orders.read()]).toEqual(['dark', '', 'orders of B']);
  expect(seen).toEqual(['B: orders of B']);
});
