/** Does one thing after the other, in the order in which they were asked for: the last one must stand. */
export function inTurn() {
  let last: Promise<unknown> = Promise.resolve();
  return <T>(work: () => Promise<T>): Promise<T> => {
    const running = last.then(work);
    last = running.catch(() => {});
    return running;
  };
}
