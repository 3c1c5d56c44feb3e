/*
 * Keeps the state of a form as an immutable list of fields, each pairing its schema entry with the
 * entered text and two flags. The list starts from the schema, goes through edits that return a
 * new list, and is finally checked for gaps and turned into key and text pairs. Hidden fields stay
 * in the list with their values, but are left out of both the check and the result.
 */
import type { FillEditSchema, FillFieldOption, FillSchemaField } from './fillSchema.ts';

export interface FillFormField {
  readonly schema: FillSchemaField;
  readonly value: string;
  readonly untilToday: boolean;
  readonly hidden: boolean;
}
type Fields = readonly FillFormField[];

/** Values of any kind are compared and sent as their texts. */
const textOf = (value: unknown): string => (value === null || value === undefined ? '' : String(value));

export const keyOf = ({ schema }: FillFormField): string => schema.key ?? '';
export const fieldLabel = ({ schema }: FillFormField): string => schema.label ?? schema.key ?? '';

/** Fields whose rule names no field here stay as they are. */
function updateVisibility(fields: Fields): Fields {
  return fields.map((field) => {
    const rule = field.schema.visible_when;
    // When several fields share the key, the last one rules.
    const ruling = rule?.field ? fields.findLast(({ schema }) => schema.key === rule.field) : undefined;
    if (!rule || !ruling) return field;
    // The pattern keeps an empty text from counting as 0, which is what Number('') gives. With in_
    // [5, 6], "5" shows the field, while "4" and "" hide it.
    return { ...field, hidden: !/^-?\d+$/.test(ruling.value) || !rule.in_.includes(Number(ruling.value)) };
  });
}

export const openFields = ({ fields }: FillEditSchema): Fields =>
  updateVisibility(
    fields.map((schema) => {
      const value = textOf(schema.value);
      // A date that may last and comes without a value opens as lasting, so it isn't asked for.
      return { schema, value, untilToday: schema.until_today && !value, hidden: false };
    }),
  );

/**
 * Leaves visibility as it was; a change that other fields' rules look at has to go through
 * chooseOption.
 */
export const setFieldValue = (
  fields: Fields,
  key: string,
  change: Partial<Pick<FillFormField, 'value' | 'untilToday'>>,
): Fields => fields.map((field) => (keyOf(field) === key ? { ...field, ...change } : field));

export const isChosen = (option: FillFieldOption, field: FillFormField): boolean =>
  textOf(option.value) === field.value;

/** Another choice empties what depends on it, and may show or hide other fields. */
export function chooseOption(fields: Fields, key: string, option: FillFieldOption): Fields {
  const value = textOf(option.value);
  // Without this, picking the current option again would empty the dependent fields.
  if (fields.some((field) => keyOf(field) === key && field.value === value)) return fields;
  const emptied = fields.map((field) =>
    field.schema.depends_on === key ? { ...field, value: '', untilToday: false } : field,
  );
  // Visibility comes last because the rules must read the new value.
  return updateVisibility(setFieldValue(emptied, key, { value }));
}

const shown = (fields: Fields) => fields.filter(({ hidden }) => !hidden);

export const findMissing = (fields: Fields): Fields =>
  shown(fields).filter(({ schema, value, untilToday }) => schema.required && !value && !untilToday);

/** What the form hands over: a period that lasts has no end. */
export const valuesOf = (fields: Fields): Record<string, string> =>
  Object.fromEntries(shown(fields).map((field) => [keyOf(field), field.untilToday ? '' : field.value]));
