/*
 * Pins which colour texts are taken, and that leading opacity digits move to the end: `80FF0000`
 * becomes `#FF000080`.
 */
import { expect, it } from 'vitest';
import { parseHexColor } from './parseHexColor.ts';

it.each([
  ['#F7EAEB', '#F7EAEB'],
  [' #abc ', '#aabbcc'],
  ['80FF0000', '#FF000080'],
  ['', undefined],
  ['red', undefined],
  ['#12345', undefined],
  ['url(x)', undefined],
])('reads the colour text "%s"', (text, color) => expect(parseHexColor(text)).toBe(color));
