interface Pick {
  readonly id: number | null;
}

/**
 * Picks something, or takes it back. What is picked as a whole takes the place of its parts. Null when there are
 * `limit` picks already.
 */
export function togglePick<P extends Pick>(
  picks: readonly P[],
  pick: P,
  limit: number,
  parts: readonly { value: number }[] = [],
): readonly P[] | null {
  if (picks.some(({ id }) => id === pick.id)) return withoutPick(picks, pick);
  const others = picks.filter(({ id }) => !parts.some(({ value }) => value === id));
  return others.length < limit ? [...others, pick] : null;
}

export const withoutPick = <P extends Pick>(picks: readonly P[], pick: Pick): readonly P[] =>
  picks.filter(({ id }) => id !== pick.id);
