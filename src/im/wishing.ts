/**
 * What a person wishes shows at once, whatever is loaded meanwhile, and until the service has it. Wishes reach the service
 * in their order: of several for the same thing the last one stands, and settles those before.
 */
export function wishing<W>(show: (wishes: Readonly<Record<string, W>>) => void) {
  let wishes: Readonly<Record<string, W>> = {};
  let last: Promise<unknown> = Promise.resolve();
  const newest = new Map<string, Promise<unknown>>();

  return async (thing: string, wish: W, fulfil: () => Promise<unknown>): Promise<void> => {
    const fulfilled = last.then(fulfil);
    last = fulfilled.catch(() => {});
    newest.set(thing, fulfilled);
    show((wishes = { ...wishes, [thing]: wish }));
    const isNewest = () => newest.get(thing) === fulfilled;
    try {
      await fulfilled;
    } catch (failure) {
      if (isNewest()) throw failure;
    } finally {
      const { [thing]: _, ...others } = wishes;
      if (isNewest()) show((wishes = others));
    }
  };
}
