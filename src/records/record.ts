import { deepEqual, deepHash, frozen, hashText, isPlainObject, printValue } from './values.ts';

/** How one field is read from JSON. Equality, hash, copy and text form follow from the value itself. */
export interface Field<T> {
  read(json: unknown, at: string): T;
  /** What a constructor call and an absent or null key leave in the field. */
  readonly absent: T;
  /** JSON without this key is no such record. */
  readonly isRequired?: boolean;
  print?(value: T): string;
}

/** What can be declared: a field, or a record class for a nested record. */
// biome-ignore lint/suspicious/noExplicitAny: a shape holds fields of every type
export type AnyField = Field<any> | (abstract new (...args: any[]) => object);

type Shape = Record<string, AnyField>;

type ValueOf<F> =
  F extends Field<infer T> ? T : F extends abstract new (...args: never[]) => infer R ? R | null : never;

type Values<S extends Shape> = { readonly [K in keyof S]: ValueOf<S[K]> };

export interface RecordBase<S extends Shape> {
  /** A changed copy: a field left out keeps its value, an explicit null clears it. */
  with(changes: Partial<Values<S>>): this;
  equals(other: unknown): boolean;
  hashCode(): number;
  toJson(): Record<string, unknown>;
  toJSON(): Record<string, unknown>;
  toString(): string;
}

interface RecordClass<S extends Shape> {
  new (values?: Partial<Values<S>>): Values<S> & RecordBase<S>;
  fromJson<R>(this: new (values?: Partial<Values<S>>) => R, json: unknown): R;
  readonly recordName: string;
}

export class RecordError extends Error {}

const jsonObject = (json: unknown, at: string): Record<string, unknown> => {
  if (typeof json !== 'object' || json === null || Array.isArray(json)) throw new RecordError(`${at} is not an object`);
  return json as Record<string, unknown>;
};

const isRecordClass = (field: object): field is RecordClass<Shape> => 'fromJson' in field;

/** A nested record is declared by its class alone; inside it becomes an ordinary field. */
export function fieldOf<T>(field: Field<T> | (abstract new (...args: never[]) => T)): Field<T | null> {
  if (!isRecordClass(field)) return field as Field<T>;
  return { absent: null, read: (json) => field.fromJson(json) as T };
}

/**
 * Declares an immutable record: `class Job extends record('Job', { id: int, title: text }) {}`.
 * The names are those on the wire; their order is the order of equality, hash, JSON and text form.
 */
export function record<S extends Shape>(name: string, shape: S): RecordClass<S> {
  const keys = Object.keys(shape);
  const fields = Object.entries(shape).map(([key, field]) => [key, fieldOf(field as Field<unknown>)] as const);
  const typeHash = hashText(name);

  class DeclaredRecord {
    static readonly recordName = name;

    constructor(values: Record<string, unknown> = {}) {
      const self = this as unknown as Record<string, unknown>;
      for (const [key, field] of fields) {
        const value = values[key];
        self[key] = frozen(value === undefined ? field.absent : value);
      }
    }

    static fromJson(json: unknown) {
      const source = jsonObject(json, name);
      const values: Record<string, unknown> = {};
      for (const [key, field] of fields) {
        const value = source[key];
        if (value !== undefined && value !== null) values[key] = field.read(value, `${name}.${key}`);
        else if (field.isRequired) throw new RecordError(`${name}.${key} is missing`);
      }
      return new this(values);
    }

    with(changes: Record<string, unknown>) {
      const values: Record<string, unknown> = {};
      for (const key of keys) values[key] = changes[key] === undefined ? fieldValue(this, key) : changes[key];
      return new (this.constructor as typeof DeclaredRecord)(values);
    }

    equals(other: unknown): boolean {
      if (other === this) return true;
      if (!(other instanceof DeclaredRecord) || other.constructor !== this.constructor) return false;
      return keys.every((key) => deepEqual(fieldValue(this, key), fieldValue(other, key)));
    }

    hashCode(): number {
      return keys.reduce((hash, key) => (Math.imul(hash, 31) + deepHash(fieldValue(this, key))) | 0, typeHash);
    }

    toJson(): Record<string, unknown> {
      return Object.fromEntries(keys.map((key) => [key, toPlainJson(fieldValue(this, key))]));
    }

    toJSON() {
      return this.toJson();
    }

    toString(): string {
      const members = fields.map(([key, { print }]) => {
        const value = fieldValue(this, key);
        const text = value !== null && print ? print(value) : printValue(value);
        return `${memberName(key)}: ${text}`;
      });
      return `${name}(${members.join(', ')})`;
    }
  }
  return DeclaredRecord as unknown as RecordClass<S>;
}

const fieldValue = (record: object, key: string): unknown => (record as Record<string, unknown>)[key];

const memberName = (key: string) => key.replace(/_(\w)/g, (_, letter: string) => letter.toUpperCase());

function toPlainJson(value: unknown): unknown {
  if (value === undefined) return null;
  if (Array.isArray(value)) return value.map(toPlainJson);
  if (typeof value !== 'object' || value === null) return value;
  if (isPlainObject(value)) return Object.fromEntries(Object.entries(value).map(([key, v]) => [key, toPlainJson(v)]));
  return 'toJson' in value ? (value as { toJson(): unknown }).toJson() : value;
}
