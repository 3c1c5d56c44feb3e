import type { FillEditSchema, FillSchemaField } from './fillSchema.ts';
import type { FillLog } from './records.ts';

/** What tells one entry of a resume from another, as it is read. */
const TELLING_KEYS =
  'real_name school profess education education_type company_name department job_name start_time end_time'.split(' ');

const textOf = (value: unknown): string => {
  if (value === null || value === undefined) return '';
  return typeof value === 'object' ? JSON.stringify(value) : String(value);
};

/** A raw value may be a plain text, or JSON of one or many. */
export function formatFillValue(raw: string | null): string {
  let value: unknown;
  try {
    value = JSON.parse(raw || 'null');
  } catch {
    return raw ?? '';
  }
  if (typeof value !== 'object' || value === null || Array.isArray(value)) return textOf(value);
  const entry = value as Record<string, unknown>;
  const telling = TELLING_KEYS.map((key) => textOf(entry[key])).filter(Boolean);
  return telling.length > 0 ? telling.join(' · ') : textOf(entry);
}

export const currentText = (log: FillLog): string => log.old_display || formatFillValue(log.old_value);
export const suggestedText = (log: FillLog): string => log.new_display || formatFillValue(log.new_value);

type Entered = Readonly<Record<string, string>>;

/** The form hands over an open end as an empty text; the resume says "至今". */
export const withOpenEnds = ({ fields }: FillEditSchema, values: Entered): Entered => {
  const isOpen = ({ key, until_today }: FillSchemaField) => until_today && values[key ?? ''] === '';
  return { ...values, ...Object.fromEntries(fields.filter(isOpen).map(({ key }) => [key ?? '', '至今'])) };
};

/** The form as it was filled in last; without that as the service suggests it. */
export function filledIn(schema: FillEditSchema, edited: string | Entered | null): FillEditSchema {
  if (edited === null) return schema;
  const values = typeof edited === 'string' ? { [schema.fields[0]?.key ?? '']: edited } : edited;
  const enteredIn = ({ key, value, until_today }: FillSchemaField) => {
    const entered = values[key ?? ''] ?? value;
    return until_today && entered === '至今' ? '' : entered;
  };
  return schema.with({ fields: schema.fields.map((field) => field.with({ value: enteredIn(field) })) });
}

/** What was entered, as the person saw it in the form. */
export const describeEditedValue = ({ fields }: FillEditSchema, values: Entered): string =>
  fields
    .map(({ key, type, options }) => {
      const entered = values[key ?? ''] ?? '';
      const chosen = type === 'select' ? options.find(({ value }) => textOf(value) === entered) : null;
      return chosen?.label || entered;
    })
    .filter(Boolean)
    .join(' · ');
