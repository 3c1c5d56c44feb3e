import {
  asBool,
  asDoubleOrNull,
  asIntOrNull,
  asJsonMap,
  asMapList,
  asStringOrEmpty,
  asTextList,
  readJsonInt,
} from './lenient.ts';
import { type AnyField, type Field, fieldOf, RecordError } from './record.ts';
import { printEntries, printReal } from './values.ts';

/** A field that may be absent; `or` gives it a value for that case, `required` refuses it. */
export interface OptionalField<T> extends Field<T | null> {
  or(absent: T): Field<T>;
  readonly required: Field<T>;
}

function field<T>(read: (json: unknown, at: string) => T | null, print?: Field<T>['print']): OptionalField<T> {
  return {
    read,
    absent: null,
    print: print as Field<T | null>['print'],
    or: (absent) => ({ read: (json, at) => read(json, at) ?? absent, absent, print }),
    required: { read: read as Field<T>['read'], absent: null as T, isRequired: true, print },
  };
}

const ofType = <T>(type: 'string' | 'number' | 'boolean') =>
  function read(json: unknown, at: string): T {
    if (typeof json !== type) throw new RecordError(`${at} is not a ${type}`);
    return json as T;
  };

const number = ofType<number>('number');

export const text = field<string>(ofType('string'));
export const bool = field<boolean>(ofType('boolean'));
export const real = field<number>(number, printReal);
/** Any JSON number, truncated. */
export const int = field<number>((json, at) => Math.trunc(number(json, at)));

/** An id that comes as a number or as a text of digits; anything else reads as absent. */
export const jsonInt = field<number>(readJsonInt);
/** The same for a number with decimals. */
export const jsonReal = field<number>(asDoubleOrNull, printReal);

// The lenient fields take whatever the server sends and never fail; their readers say what becomes of it.
export const lenientInt = field<number>(asIntOrNull);
export const lenientReal = jsonReal.or(0);
export const lenientText = field<string>(asStringOrEmpty).or('');
export const lenientBool = field<boolean>(asBool).or(false);
export const lenientTexts = field<readonly string[]>(asTextList).or([]);

/** Whatever the server sends under this key, as decoded. */
export const anything = field<unknown>((json) => json);

/** A field of a view state that never travels: a status, an error, a callback. */
export const held = <T>(absent: T): Field<T> => ({ absent, read: (value) => value as T });

/** Raw data may hold null inside a list; every other element is there. */
type Present<T> = unknown extends T ? T : NonNullable<T>;
type Element<F> =
  F extends Field<infer T> ? Present<T> : F extends abstract new (...args: never[]) => infer R ? R : never;

/** An absent list stays absent, an empty one stays empty. */
export function list<F extends AnyField>(element: F): OptionalField<readonly Element<F>[]> {
  const { read, print } = fieldOf(element as Field<Element<F>>);
  return field(
    (json, at) => {
      if (!Array.isArray(json)) throw new RecordError(`${at} is not a list`);
      return Object.freeze(json.map((entry, i) => read(entry, `${at}[${i}]`) as Element<F>));
    },
    print && ((values) => `[${values.map(print).join(', ')}]`),
  );
}

/** A map from text keys to one kind of value. */
export function mapOf<F extends AnyField>(element: F): OptionalField<Readonly<Record<string, Element<F>>>> {
  const { read, print } = fieldOf(element as Field<Element<F>>);
  return field(
    (json, at) => {
      if (typeof json !== 'object' || json === null || Array.isArray(json)) throw new RecordError(`${at} is not a map`);
      const entries = Object.entries(json).map(([key, value]) => [key, read(value, `${at}.${key}`) as Element<F>]);
      return Object.freeze(Object.fromEntries(entries));
    },
    print && ((values) => printEntries(Object.entries(values), print as (value: unknown) => string)),
  );
}

/** Absent when the server sends no object; `.or(new Some())` where an empty record is to stand in for it. */
export function lenientRecord<T extends object>(nested: abstract new (...args: never[]) => T): OptionalField<T> {
  const { read } = fieldOf(nested);
  return field((json, at) => asJsonMap(json) && read(json, at));
}

/** Entries that are no objects are left out; without a list it is empty. */
export function lenientList<F extends AnyField>(element: F): Field<readonly Element<F>[]> {
  const { read } = fieldOf(element as Field<Element<F>>);
  return field<readonly Element<F>[]>((json, at) => asMapList(json).map((map) => read(map, at) as Element<F>)).or([]);
}

/** For records that hold each other: the class is looked up at the first read. */
export const later = <T extends object>(find: () => { fromJson(json: unknown): T }): OptionalField<T> =>
  field((json) => find().fromJson(json));
