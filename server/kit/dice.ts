/** The same numbers at every start. */
export function createDice(seed: number) {
  let state = seed;
  const roll = (): number => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  };
  const below = (limit: number) => Math.floor(roll() * limit);
  const pick = <T>(from: readonly T[]): T => from[below(from.length)]!;
  const some = <T>(from: readonly T[], count: number): T[] =>
    from
      .map((entry) => ({ entry, rank: roll() }))
      .sort((one, other) => one.rank - other.rank)
      .slice(0, count)
      .map(({ entry }) => entry);
  return { roll, below, pick, some };
}
export type Dice = ReturnType<typeof createDice>;
