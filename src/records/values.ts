/**
 * Compares, hashes, freezes and prints the values that records hold, by content instead of by
 * identity. `deepEqual` and `deepHash` walk the same kinds of value and must change together,
 * since equal values have to hash equal. Both hand an object with `equals` and `hashCode` over to
 * its own methods before they look at its kind.
 */
interface Comparable {
  equals(other: unknown): boolean;
  hashCode(): number;
}

const isComparable = (value: object): value is Comparable =>
  typeof (value as Comparable).equals === 'function' && typeof (value as Comparable).hashCode === 'function';

/**
 * An object without a prototype counts as plain too; instances of classes do not.
 */
export const isPlainObject = (value: object): value is Record<string, unknown> => {
  const prototype = Object.getPrototypeOf(value);
  return prototype === Object.prototype || prototype === null;
};

/** Records hand out their lists and maps as they keep them, so they keep frozen copies; a frozen one is not copied. */
export function frozen<T>(value: T): T {
  // Only the outer level is frozen; lists or maps inside stay as they are.
  if (typeof value !== 'object' || value === null || Object.isFrozen(value)) return value;
  if (Array.isArray(value)) return Object.freeze([...value]) as T;
  return isPlainObject(value) ? Object.freeze({ ...value }) : value;
}

/**
 * Value equality of whatever a record or a selected state may hold: lists in order, maps by key, sets without order,
 * records by their own rule. Everything else (errors, functions, platform objects) is equal only to itself.
 */
export function deepEqual(a: unknown, b: unknown): boolean {
  if (a === b) return true;
  if (typeof a !== 'object' || typeof b !== 'object' || a === null || b === null) {
    // NaN is not equal to itself under `===`, so it needs this case.
    return typeof a === 'number' && Number.isNaN(a) && Number.isNaN(b);
  }
  if (isComparable(a)) return a.equals(b);
  if (Array.isArray(a)) {
    return Array.isArray(b) && a.length === b.length && a.every((element, i) => deepEqual(element, b[i]));
  }
  if (a instanceof Uint8Array)
    return b instanceof Uint8Array && a.length === b.length && a.every((byte, i) => byte === b[i]);
  // The members are copied into new arrays because `sameMembers` removes from its second one.
  if (a instanceof Set) return b instanceof Set && a.size === b.size && sameMembers([...a], [...b]);
  if (a instanceof Map) return b instanceof Map && a.size === b.size && sameMembers([...a], [...b]);
  if (isPlainObject(a) && isPlainObject(b)) {
    // The own-key check tells { a: undefined } from { b: undefined }, which have equally many keys
    // and equal values.
    const keys = Object.keys(a);
    return (
      keys.length === Object.keys(b).length && keys.every((key) => Object.hasOwn(b, key) && deepEqual(a[key], b[key]))
    );
  }
  return false;
}

/**
 * Needs lists of equal length, which both callers check. Each match is removed, so two members [1]
 * cannot both match a single [1] on the other side.
 */
function sameMembers(a: unknown[], b: unknown[]): boolean {
  return a.every((element) => {
    const match = b.findIndex((other) => deepEqual(element, other));
    if (match >= 0) b.splice(match, 1);
    return match >= 0;
  });
}

export function hashText(text: string): number {
  let hash = 7;
  for (let i = 0; i < text.length; i++) hash = (Math.imul(hash, 31) + text.charCodeAt(i)) | 0;
  return hash;
}

/**
 * Multiplying makes the position count: from 3, the list [1, 2] gives 94 and then 2916, while [2,
 * 1] gives 2946.
 */
const inOrder = (values: Iterable<unknown>, start: number) => {
  let hash = start;
  for (const value of values) hash = (Math.imul(hash, 31) + deepHash(value)) | 0;
  return hash;
};

/**
 * Adding gives the same sum in whatever order the members come.
 */
const withoutOrder = (values: Iterable<unknown>, start: number) => {
  let hash = start;
  for (const value of values) hash = (hash + deepHash(value)) | 0;
  return hash;
};

/** The hash that belongs to `deepEqual`: equal values hash equal. Only meaningful within one run. */
export function deepHash(value: unknown): number {
  if (value === null || value === undefined) return 17;
  if (typeof value === 'boolean') return value ? 1231 : 1237;
  // Both 0 and -0 give 0 here, as they must, being equal under `===`.
  if (typeof value === 'number') return Number.isInteger(value) ? value | 0 : hashText(String(value));
  if (typeof value !== 'object') return hashText(String(value));
  if (isComparable(value)) return value.hashCode();
  if (Array.isArray(value) || value instanceof Uint8Array) return inOrder(value, 3);
  if (value instanceof Set) return withoutOrder(value, 5);
  if (value instanceof Map) return withoutOrder(value, 11);
  if (isPlainObject(value)) return withoutOrder(Object.entries(value), 11);
  // Such objects are equal only to themselves, so sharing one hash breaks no rule.
  return 13;
}

/**
 * Whole numbers keep a decimal: 5 prints as 5.0 and 7.5 as 7.5.
 */
export const printReal = (value: number) => (Number.isInteger(value) ? value.toFixed(1) : String(value));

export function printValue(value: unknown): string {
  if (value === null || value === undefined) return 'null';
  // `Array.from` yields an ordinary array even from bytes, so it can hold the printed texts.
  if (Array.isArray(value) || value instanceof Uint8Array) return `[${Array.from(value, printValue).join(', ')}]`;
  if (value instanceof Set) return `{${Array.from(value, printValue).join(', ')}}`;
  if (value instanceof Map) return printEntries(value);
  if (typeof value === 'object' && isPlainObject(value)) return printEntries(Object.entries(value));
  return String(value);
}

/**
 * `print` applies to the values only; keys go through `printValue`.
 */
export const printEntries = (entries: Iterable<[unknown, unknown]>, print = printValue) =>
  `{${Array.from(entries, ([key, value]) => `${printValue(key)}: ${print(value)}`).join(', ')}}`;
