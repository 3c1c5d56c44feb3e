/*
 * Exercises records declared through `record` as a caller uses them: built by constructor, read
 * from JSON, copied, compared, hashed, written and printed. A few small classes are declared
 * first, and one reply is read into `nurse`, which most tests share; that works because records
 * are immutable and `with` returns a copy. The later tests cover rejected input, text form, a
 * record that contains its own type, and the static types, which only the compiler checks.
 */
import { describe, expect, expectTypeOf, test } from 'vitest';
import {
  anything,
  bool,
  enumeration,
  held,
  int,
  later,
  lenientInt,
  lenientList,
  list,
  mapOf,
  type OneOf,
  RecordError,
  real,
  record,
  text,
} from './index.ts';

const Shift = enumeration('Shift', 'day', 'night');

class Ward extends record('Ward', { id: int, name: text }) {}
/**
 * Takes one field of each common kind. `ward` names a class alone and can be null, while `or(0)`
 * gives `top985` a default and takes null out of its type.
 */
class Nurse extends record('Nurse', {
  id: int,
  full_name: text,
  on_call: bool,
  pay: real,
  ward: Ward,
  wards: list(Ward),
  beds: mapOf(int),
  extra: anything,
  top985: int.or(0),
}) {}
/**
 * Has the same fields as `Ward`, to show that equal values in another class don't make equal
 * records.
 */
class Doctor extends record('Doctor', { id: int, name: text }) {}
/**
 * Holds values that don't come from a reply, each with its starting value.
 */
class Rota extends record('Rota', {
  shift: held<OneOf<typeof Shift> | null>(null),
  picked: held<ReadonlySet<number>>(new Set()),
  error: held<Error | null>(null),
}) {}

/**
 * The keys stand in the order of the declaration, because a later test compares the written text
 * with this object's own.
 */
const json = {
  id: 7,
  full_name: '林岚',
  on_call: false,
  pay: 12,
  ward: { id: 1, name: '急诊' },
  wards: [
    { id: 1, name: '急诊' },
    { id: 2, name: '' },
  ],
  beds: { a: 1, b: 2 },
  extra: { nested: [1, { x: null }] },
  top985: 1,
};
const nurse = Nurse.fromJson(json);
const failure = new Error('offline');

test.each<[string, unknown, unknown, boolean]>([
  ['two readings of one reply', nurse, Nurse.fromJson(structuredClone(json)), true],
  ['a copy without changes', nurse, nurse.with({}), true],
  ['map entries in another order', nurse, nurse.with({ beds: { b: 2, a: 1 } }), true],
  ['list entries in another order', nurse, nurse.with({ wards: [...nurse.wards!].reverse() }), false],
  [
    'a change deep in a list',
    nurse,
    nurse.with({ wards: [nurse.wards![0]!, new Ward({ id: 2, name: '儿科' })] }),
    false,
  ],
  ['a change in raw data', nurse, nurse.with({ extra: { nested: [1, { x: 0 }] } }), false],
  ['absent and 0', new Ward(), new Ward({ id: 0 }), false],
  ['absent and empty text', new Ward(), new Ward({ name: '' }), false],
  ['absent and empty list', new Nurse(), new Nurse({ wards: [] }), false],
  ['0 and -0', new Nurse({ pay: 0 }), new Nurse({ pay: -0 }), true],
  ['another record type with the same values', new Ward({ id: 1 }), new Doctor({ id: 1 }), false],
  ['no record at all', new Ward(), null, false],
  ['sets without order', new Rota({ picked: new Set([1, 2]) }), new Rota({ picked: new Set([2, 1]) }), true],
  [
    'a map with a key that every object inherits',
    new Nurse({ extra: { toString: 1 } }),
    new Nurse({ extra: { id: 1 } }),
    false,
  ],
])('equality and hash: %s', (_, a, b, equal) => {
  // Equality is tried in both directions, since a one-sided check could pass for one order only.
  expect((a as Ward).equals(b)).toBe(equal);
  // The row with null stops here, as null has no methods to call.
  if (b) {
    expect((b as Ward).equals(a)).toBe(equal);
    // Equal records must have equal hashes. Unequal ones could collide in principle, but these
    // fixed pairs are expected to differ.
    expect((a as Ward).hashCode() === (b as Ward).hashCode()).toBe(equal);
  }
});

test('errors are equal only to themselves', () => {
  const failed = new Rota({ error: failure });
  expect(failed.equals(new Rota({ error: failure }))).toBe(true);
  // The same message in a new object isn't enough; errors compare by identity.
  expect(failed.equals(new Rota({ error: new Error(failure.message) }))).toBe(false);
});

test('a copy keeps what is left out, clears what is null, and stays of its class', () => {
  // null and undefined part ways here: null is stored, while undefined counts as left out, so
  // `pay` stays 12.
  const copy = nurse.with({ full_name: null, pay: undefined });
  expect(copy).toBeInstanceOf(Nurse);
  expect([copy.full_name, copy.pay, nurse.full_name]).toEqual([null, 12, '林岚']);
  // An untouched list is passed on as the same object rather than copied again.
  expect(copy.wards).toBe(nurse.wards);
});

// Two things are needed: the constructor must not keep the caller's array and object, and what it
// holds must be frozen.
test('lists and maps can not be changed from outside', () => {
  const wards = [new Ward({ id: 1 })];
  const beds = { a: 1 };
  const made = new Nurse({ wards, beds });
  wards.push(new Ward());
  beds.a = 9;
  expect([made.wards?.length, made.beds?.a]).toEqual([1, 1]);
  // Covers both origins, a record built by hand and one read from JSON.
  for (const { wards, beds } of [made, nurse]) {
    expect(() => (wards as Ward[]).push(new Ward())).toThrow(TypeError);
    expect(() => Object.assign(beds!, { a: 3 })).toThrow(TypeError);
  }
});

describe('JSON', () => {
  test('every key is written, in order, at any depth; what was read comes back', () => {
    // Works through `toJSON`, which `JSON.stringify` calls by itself.
    expect(JSON.stringify(nurse)).toBe(JSON.stringify(json));
    // Absent fields are written as null instead of being dropped, and a record inside raw data is
    // written out too.
    expect(JSON.stringify(new Nurse({ ward: new Ward(), wards: [], extra: { w: new Ward({ id: 3 }) } }))).toBe(
      '{"id":null,"full_name":null,"on_call":null,"pay":null,"ward":{"id":null,"name":null},"wards":[],' +
        '"beds":null,"extra":{"w":{"id":3,"name":null}},"top985":0}',
    );
    expect(nurse.toJson()).toEqual(json);
  });

  test('null and missing keys leave the default, unknown keys are ignored, numbers are truncated', () => {
    // -1.9 becomes -1, truncated toward zero. A null leaves `wards` at null but `top985` at its
    // default 0.
    const read = Nurse.fromJson({ id: -1.9, wards: null, top985: null, unknown: 1 });
    expect(read.equals(new Nurse({ id: -1 }))).toBe(true);
    expect([read.wards, read.top985]).toEqual([null, 0]);
  });

  // Strict fields don't convert: the text '7' is no id, and 1 is no flag. A nested record reports
  // under its own name, so a bad ward says "Ward" without the path through `Nurse`, while a map
  // adds the key, as in Nurse.beds.a.
  test.each([
    ['Nurse.id', { id: '7' }],
    ['Nurse.full_name', { full_name: 7 }],
    ['Nurse.on_call', { on_call: 1 }],
    ['Ward is not an object', { ward: '急诊' }],
    ['Nurse.wards', { wards: {} }],
    ['Ward is not an object', { wards: [null] }],
    ['Ward.name', { wards: [{ name: 1 }] }],
    ['Nurse.beds.a', { beds: { a: 'x' } }],
    ['Nurse is not an object', []],
  ])('a value of the wrong type fails the reading and is named: %s', (place, wrong) => {
    expect(() => Nurse.fromJson(wrong)).toThrow(RecordError);
    // With a text, `toThrow` looks for it anywhere in the message.
    expect(() => Nurse.fromJson(wrong)).toThrow(place);
  });
});

test('text form', () => {
  expect(String(nurse)).toBe(
    'Nurse(id: 7, fullName: 林岚, onCall: false, pay: 12.0, ward: Ward(id: 1, name: 急诊), ' +
      'wards: [Ward(id: 1, name: 急诊), Ward(id: 2, name: )], beds: {a: 1, b: 2}, extra: {nested: [1, {x: null}]}, top985: 1)',
  );
  expect(String(new Rota({ shift: Shift.night, picked: new Set([1, 2]) }))).toBe(
    'Rota(shift: Shift.night, picked: {1, 2}, error: null)',
  );
  // The printing of `real` has to reach the entries of lists and maps; an absent list prints as
  // null.
  class Readings extends record('Readings', { list: list(real), map: mapOf(real), none: list(int) }) {}
  expect(String(new Readings({ list: [1, 0.5], map: { a: 2 } }))).toBe(
    'Readings(list: [1.0, 0.5], map: {a: 2.0}, none: null)',
  );
});

test('keys named like the inner workings, records that hold themselves, and lenient defaults', () => {
  // `later` puts off the use of `Step`, which doesn't exist yet while its own shape is evaluated.
  // The written return type spares the compiler a circular inference.
  class Step extends record('Step', {
    field: text,
    gain: lenientInt.or(5),
    items: lenientList(later((): { fromJson(json: unknown): Step } => Step)),
  }) {}
  // The lenient readers give way where strict ones throw: 'much' falls back to 5, '2' is read as
  // 2, and the entry 3 is left out of the list.
  const step = Step.fromJson({ field: 'a', gain: 'much', items: [3, { gain: '2', items: [{ field: 'c' }] }] });
  expect(String(step)).toBe(
    'Step(field: a, gain: 5, items: [Step(field: null, gain: 2, items: [Step(field: c, gain: 5, items: [])])])',
  );
  expect(step.items[0]?.items[0]?.field).toBe('c');
});

// The type expectations do nothing at run time; they fail only in a type check, as does an error
// marker with no error below it.
test('types follow the declaration', () => {
  expectTypeOf(nurse.full_name).toEqualTypeOf<string | null>();
  expectTypeOf(nurse.top985).toEqualTypeOf<number>();
  expectTypeOf(nurse.ward).toEqualTypeOf<Ward | null>();
  expectTypeOf(nurse.wards).toEqualTypeOf<readonly Ward[] | null>();
  expectTypeOf(nurse.with({})).toEqualTypeOf<Nurse>();
  expectTypeOf(list(anything).absent).toEqualTypeOf<readonly unknown[] | null>();
  // @ts-expect-error a field with a default can't be cleared
  nurse.with({ top985: null });
  // @ts-expect-error fields are read-only
  const change = () => (nurse.id = 3);
  // The function is never called, since the assignment in it only has to be refused by the
  // compiler.
  expect(change).toBeTypeOf('function');
});
