/*
 * Runs each reader of lenient.ts over its own table of inputs and expected results. A row pairs a
 * reader with its cases, and the single test body at the end maps the inputs through the reader
 * and compares the whole list at once. The same texts recur under several readers to show where
 * they differ: '7.8' gives null from `readJsonInt`, while '12.9' gives 12 from `asIntOrNull`.
 */
import { expect, test } from 'vitest';
import {
  asBool,
  asDoubleOrNull,
  asIntOr,
  asIntOrNull,
  asJsonMap,
  asMapList,
  asStringOrEmpty,
  asTextList,
  readJsonInt,
} from './lenient.ts';

// The number cases sit on the edges: '1e999' has the form of a number but becomes Infinity, so it
// ends as null, and -0.5 truncates to -0, which has to come out as plain 0.
test.each<[(json: unknown) => unknown, [unknown, unknown][]]>([
  [
    asIntOrNull,
    [
      [12, 12],
      [7.9, 7],
      [-0.5, 0],
      ['12', 12],
      ['12.9', 12],
      ['-3.7', -3],
      ['1e3', 1000],
      ['NaN', null],
      ['1e999', null],
      ['Infinity', null],
      ['x', null],
      ['12岁', null],
      ['', null],
      [' ', null],
      [true, null],
      [[], null],
      [{}, null],
      [null, null],
      [undefined, null],
    ],
  ],
  [
    readJsonInt,
    [
      [42, 42],
      [7.8, 7],
      ['42', 42],
      ['-4', -4],
      ['7.8', null],
      ['x', null],
      ['', null],
      [true, null],
      [null, null],
      [[4], null],
    ],
  ],
  [
    asIntOr,
    [
      ['3', 3],
      ['3.5', 0],
      [undefined, 0],
    ],
  ],
  [
    asDoubleOrNull,
    [
      [3, 3],
      [0.5, 0.5],
      ['1e3', 1000],
      ['.5', 0.5],
      ['x', null],
      ['', null],
      [false, null],
      [null, null],
    ],
  ],
  [
    asStringOrEmpty,
    [
      ['a', 'a'],
      [12, '12'],
      [0.5, '0.5'],
      [false, 'false'],
      [null, ''],
      [undefined, ''],
      [[1], ''],
      [{}, ''],
    ],
  ],
  [
    asBool,
    [
      [true, true],
      [false, false],
      [2, true],
      [-1, true],
      [0, false],
      ['1', true],
      ['TRUE', true],
      ['True', true],
      ['yes', false],
      ['0', false],
      ['2', false],
      [' true', false],
      [null, false],
      [[1], false],
      [{}, false],
    ],
  ],
  [
    asJsonMap,
    [
      [{ a: 1 }, { a: 1 }],
      [[], null],
      ['{}', null],
      [null, null],
    ],
  ],
  [
    asMapList,
    [
      [
        [{ a: 1 }, 2, null, [], { b: 2 }],
        [{ a: 1 }, { b: 2 }],
      ],
      [{}, []],
      [null, []],
    ],
  ],
  [
    asTextList,
    [
      [
        ['a', 3, { text: '', title: 't' }, null, '', true, { text: 5 }, {}],
        ['a', '3', 't', '5'],
      ],
      ['a', []],
      [null, []],
    ],
  ],
])('%o', (read, cases) => {
  // Only the input is passed on, so `asIntOr` runs with its default of 0. `toEqual` tells -0 from
  // 0 and null from 0.
  expect(cases.map(([json]) => read(json))).toEqual(cases.map(([, value]) => value));
});
