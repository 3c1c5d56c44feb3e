/*
 * Checks how raw suggestions and entered values become readable text, from plain strings and JSON
 * to select labels and open ends.
 */
import { expect, test } from 'vitest';
import { FillEditSchema } from './fillSchema.ts';
import { describeEditedValue, formatFillValue, withOpenEnds } from './fillTexts.ts';

// The object row comes out in the order of the telling keys, not of the JSON, and without the
// mentor; an object with no telling key is shown whole.
test.each([
  [null, ''],
  ['六年重症监护经验', '六年重症监护经验'],
  ['3', '3'],
  ['"护师"', '护师'],
  ['null', ''],
  ['{"profess":"护理学","school":"东篱医学院","mentor":"","end_time":null}', '东篱医学院 · 护理学'],
  ['{"name":"院级优秀护士"}', '{"name":"院级优秀护士"}'],
])('the raw value %s is shown as %s', (raw, shown) => expect(formatFillValue(raw)).toBe(shown));

test('what was entered reads as in the form, and an open end is written out for the resume', () => {
  const schema = FillEditSchema.fromJson({
    fields: [
      { key: 'education', type: 'select', options: [{ value: 4, label: '本科' }] },
      { key: 'mentor' },
      { key: 'end_time', until_today: true },
      { key: 'title_end', until_today: true },
    ],
  });
  // title_end may last too, but has no entry here, so none is added.
  const values = withOpenEnds(schema, { education: '4', mentor: '', end_time: '' });
  expect(values).toEqual({ education: '4', mentor: '', end_time: '至今' });
  expect(describeEditedValue(schema, values)).toBe('本科 · 至今');
  // No option has the value 9, so the entered text itself is shown.
  expect(describeEditedValue(schema, { education: '9', mentor: '王老师' })).toBe('9 · 王老师');
});
