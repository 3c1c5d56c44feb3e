/** One wheel of a row in which each offers what the choices to its left lead to. */
export interface CascadeColumn<T> {
  readonly options: readonly T[];
  readonly row: number;
}

/** What the next wheel offers after these choices. */
export type OptionsAfter<T> = (chosen: readonly T[]) => readonly T[];

type Test<T> = (option: T) => boolean;

export const chosenIn = <T>(columns: readonly CascadeColumn<T>[]) => columns.map(({ options, row }) => options[row]);

/** A wheel for each test, standing at the first option that passes it, or at its first one. */
export function openCascade<T>(
  optionsAfter: OptionsAfter<T>,
  wanted: readonly Test<T>[],
  kept: readonly CascadeColumn<T>[] = [],
): readonly CascadeColumn<T>[] {
  const columns = [...kept];
  for (const isWanted of wanted) {
    const chosen = chosenIn(columns).filter((option) => option !== undefined);
    const options = chosen.length < columns.length ? [] : optionsAfter(chosen);
    columns.push({ options, row: Math.max(options.findIndex(isWanted), 0) });
  }
  return columns;
}

/** Every wheel to the right of the turned one starts anew at its first option. */
export function turnCascade<T>(
  optionsAfter: OptionsAfter<T>,
  columns: readonly CascadeColumn<T>[],
  place: number,
  row: number,
) {
  const turned = columns.map((column, i) => (i === place ? { ...column, row } : column));
  const later = columns.slice(place + 1).map(() => () => false);
  return openCascade(optionsAfter, later, turned.slice(0, place + 1));
}
