// The oldest engine, 106, knows ES2022 and these two of what came after it.
interface ReadonlyArray<T> {
  findLast<S extends T>(fits: (item: T, index: number) => item is S): S | undefined;
  findLast(fits: (item: T, index: number) => unknown): T | undefined;
  findLastIndex(fits: (item: T, index: number) => unknown): number;
}
interface Array<T> {
  findLast<S extends T>(fits: (item: T, index: number) => item is S): S | undefined;
  findLast(fits: (item: T, index: number) => unknown): T | undefined;
  findLastIndex(fits: (item: T, index: number) => unknown): number;
}
