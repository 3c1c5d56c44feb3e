/*
 * Drives the form functions with one schema: a select, a field that depends on it, one that only
 * some of its choices show, a date that may last, and one whose rule names no field. Each test
 * opens the form afresh, and as every step returns a list, states before and after can be
 * compared.
 */
import { expect, test } from 'vitest';
import { chooseOption, fieldLabel, findMissing, openFields, setFieldValue, valuesOf } from './fillFields.ts';
import { FillEditSchema } from './fillSchema.ts';

const schema = FillEditSchema.fromJson({
  fields: [
    {
      key: 'education',
      type: 'select',
      value: 4,
      options: [
        { value: 4, label: '本科' },
        { value: 5, label: '硕士' },
      ],
    },
    { key: 'diploma', label: '学位', type: 'select', value: 4, depends_on: 'education', required: true },
    { key: 'mentor', label: '导师', required: true, visible_when: { field: 'education', in_: [5, 6] } },
    { key: 'end_time', label: '毕业时间', type: 'date', until_today: true, required: true },
    { key: 'note', visible_when: { field: 'nowhere', in_: [1] } },
  ],
});
/**
 * The option with value 5, which is in the mentor rule's list; the form opens with 4, which isn't.
 */
const [, master] = schema.fields[0]!.options;

test('what is hidden is neither asked for nor sent, and a period that lasts has no end', () => {
  const fields = openFields(schema);
  expect(findMissing(fields)).toEqual([]);
  expect(valuesOf(fields)).toEqual({ education: '4', diploma: '4', end_time: '', note: '' });
  // The date has no value, so once it no longer lasts it counts as missing.
  expect(findMissing(setFieldValue(fields, 'end_time', { untilToday: false })).map(fieldLabel)).toEqual(['毕业时间']);
});

test('another choice empties what depends on it and shows what belongs to it; the same one changes nothing', () => {
  const fields = openFields(schema);
  // Checks for the very same list, not an equal copy.
  expect(chooseOption(fields, 'education', schema.fields[0]!.options[0]!)).toBe(fields);
  const changed = chooseOption(fields, 'education', master!);
  expect(findMissing(changed).map(fieldLabel)).toEqual(['学位', '导师']);
  expect(valuesOf(changed)).toEqual({ education: '5', diploma: '', mentor: '', end_time: '', note: '' });
});
