/*
 * Checks AppStorage largely by what survives a restart: the module is closed, opened again on the
 * same store and read. Values, write counters and the opening promise live in the module, so it is
 * closed before each test to keep one from seeing another's data. Tests of the secrets seal with a
 * freshly made key, and failures are played by a slow or absent sealer, another key, or a setItem
 * that throws.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { storeOf } from '../../server/testing/appPhone.ts';
import { AppStorage, closeStorage, type Store } from './AppStorage.ts';
import { newKey, type Sealer, sealerOf } from './secrets.ts';

beforeEach(() => {
  vi.spyOn(console, 'log').mockImplementation(() => {});
  closeStorage();
});

const open = (store: Store, sealer: Sealer | null = null) =>
  AppStorage.init(
    () => store,
    async () => sealer,
  );

/**
 * Closing also clears the write counters, so a write still being sealed no longer finds its own
 * turn and stores nothing.
 */
const restart = (store: Store, sealer: Sealer | null = null) => {
  closeStorage();
  return open(store, sealer);
};

test('until it is open, reads give their defaults and writes are dropped', async () => {
  const defaults = () => [
    AppStorage.getString('theme'),
    AppStorage.getInt('userType'),
    AppStorage.getBool('agreeLicense'),
    AppStorage.getBool('companyRecommendSetting', true),
    AppStorage.getStringList('searchHistory'),
  ];
  // Undefined instead of a promise tells a dropped write from a failed one, which gives false.
  expect(AppStorage.setString('theme', 'dark')).toBeUndefined();
  expect(defaults()).toEqual(['', 0, false, true, []]);
  const broken = () => {
    throw new Error('no storage here');
  };
  // A failed opening is forgotten, so the init below can try again.
  await expect(AppStorage.init(broken, async () => null)).rejects.toThrow('no storage here');
  expect(defaults()).toEqual(['', 0, false, true, []]);

  const store = storeOf();
  // The second init gets the promise of the first, so its store is never read and the theme stays
  // empty.
  await Promise.all([open(store), open(storeOf({ theme: 'dark' }))]);
  expect(defaults()).toEqual(['', 0, false, true, []]);
  AppStorage.getStringList('searchHistory').push('护士');
  expect(AppStorage.getStringList('searchHistory')).toEqual([]);
});

test('values come back after a restart, each in its type', async () => {
  const store = storeOf({ broken: 'x' });
  // Text that doesn't parse is logged and skipped, and the other keys still load.
  store.setItem('app.broken', '{');
  await open(store);
  // Plain settings reach the store before the call returns, so nothing has to be awaited before
  // the restart.
  void AppStorage.setString('theme', 'dark');
  void AppStorage.setInt('userType', 2);
  void AppStorage.setBool('companyRecommendSetting', false);
  void AppStorage.setStringList('searchHistory', ['护士', '夜班']);
  void AppStorage.setString('account', '13800000001');
  void AppStorage.remove('account');
  void AppStorage.remove('never written');
  await restart(store);
  expect([
    AppStorage.getString('theme'),
    AppStorage.getInt('userType'),
    AppStorage.getBool('companyRecommendSetting', true),
    AppStorage.getStringList('searchHistory'),
    AppStorage.getString('account'),
    AppStorage.getString('broken'),
  ]).toEqual(['dark', 2, false, ['护士', '夜班'], '', '']);
});

test('the session is stored sealed, also one that was found in the clear', async () => {
  const store = storeOf({ token: 'found-token' });
  const sealer = sealerOf(await newKey());
  await open(store, sealer);
  await AppStorage.setString('jwtToken', 'secret-jwt');
  await AppStorage.setString('loginUser', '{"tim_sig":"secret-sig"}');
  // Opening starts the sealing of a clear secret without waiting for it, so the test has to.
  await vi.waitFor(() => expect(store.getItem('app.token')).toContain('sealed:'));
  expect([...store.stored.values()].join()).not.toMatch(/secret|found/);

  await restart(store, sealer);
  const session = () => ['jwtToken', 'loginUser', 'token'].map(AppStorage.getString);
  expect(session()).toEqual(['secret-jwt', '{"tim_sig":"secret-sig"}', 'found-token']);
  // A sealer with another key can't open these values, and each then counts as absent.
  await restart(store, sealerOf(await newKey()));
  expect(session()).toEqual(['', '', '']);
});

test('a write that was overtaken while it was sealed is never stored, and one cut off leaves the last', async () => {
  const store = storeOf();
  const sealer = sealerOf(await newKey());
  const waiting: (() => void)[] = [];
  const seal = async (text: string) => {
    await new Promise<void>((go) => waiting.push(go));
    return sealer.seal(text);
  };
  await open(store, sealer);
  await AppStorage.setString('drafts', 'kept');
  // Only the sealing is held back; opening still works, so "kept" is read normally.
  await restart(store, { ...sealer, seal });
  void AppStorage.setString('drafts', 'the app ends before this is sealed');
  const writes = [AppStorage.setString('token', 'first'), AppStorage.setString('token', 'second')];
  const removed = AppStorage.setString('jwtToken', 'signed out meanwhile');
  void AppStorage.remove('jwtToken');
  // Reads give the newest value at once, while all the sealings still wait.
  expect([AppStorage.getString('token'), AppStorage.getString('jwtToken')]).toEqual(['second', '']);
  // Index 0 is the draft, which stays unsealed for good. The other three finish in reverse, so
  // "first" comes last: its turn is 1, the counter stands at 2, and it is not stored over
  // "second".
  for (const go of waiting.splice(1).reverse()) go();
  await Promise.all([...writes, removed]);
  await restart(store, sealer);
  expect(['token', 'jwtToken', 'drafts'].map(AppStorage.getString)).toEqual(['second', '', 'kept']);
});

test('a value of another type counts as absent, and a damaged secret leaves the others alone', async () => {
  // The text "2" is no number and [5] is no list of strings, so both reads fall back to their
  // defaults.
  const store = storeOf({
    searchHistory: { a: 1 },
    companySearchChatHistory: [5],
    userType: '2',
    token: 5,
    drafts: 'plain',
  });
  await open(store, sealerOf(await newKey()));
  expect([AppStorage.getStringList('searchHistory'), AppStorage.getStringList('companySearchChatHistory')]).toEqual([
    [],
    [],
  ]);
  expect([AppStorage.getInt('userType'), AppStorage.getString('token')]).toEqual([0, '']);
  await vi.waitFor(() => expect(store.getItem('app.drafts')).toContain('sealed:'));
});

test('with a full storage the next start finds nobody, and not the last person with the tokens of this one', async () => {
  const store = storeOf();
  const sealer = sealerOf(await newKey());
  await open(store, sealer);
  await AppStorage.setString('loginUser', 'A');
  await AppStorage.setString('drafts', 'what A has typed');
  // Only writing fails; removing still works, and clearing the old login name depends on that.
  const setItem = vi.spyOn(store, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError');
  });
  expect(await AppStorage.setString('loginUser', 'B, with a longer name')).toBe(false);
  expect(await AppStorage.setString('drafts', 'more')).toBe(false);
  setItem.mockRestore();
  await restart(store, sealer);
  // The name belongs to the session, so its old entry was removed when the write failed. A draft
  // doesn't, so its last stored text stays.
  expect([AppStorage.getString('loginUser'), AppStorage.getString('drafts')]).toEqual(['', 'what A has typed']);
});

test('without a key store the next start finds nobody, and not the person before', async () => {
  const store = storeOf();
  const sealer = sealerOf(await newKey());
  await open(store, sealer);
  await AppStorage.setString('jwtToken', 'of A');
  await restart(store, null);
  // With nothing to seal it, the value lives in memory only, and the sealed one of A is removed
  // from the store.
  await AppStorage.setString('jwtToken', 'of B');
  expect(AppStorage.getString('jwtToken')).toBe('of B');
  await restart(store, sealer);
  expect(AppStorage.getString('jwtToken')).toBe('');
});
