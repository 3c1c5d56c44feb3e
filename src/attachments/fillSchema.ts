import { anything, bool, int, list, record, text } from '../records/index.ts';
import { envelope } from '../records/replies.ts';

export class FillFieldOption extends record('FillFieldOption', { value: anything, label: text }) {}

/** Shows a field only while another one holds one of these values. */
class FillVisibleRule extends record('FillVisibleRule', { field: text, in_: list(int).or([]) }) {}

export class FillSchemaField extends record('FillSchemaField', {
  key: text,
  label: text,
  /** "select", "date", "textarea"; anything else is a single line. */
  type: text,
  value: anything,
  options: list(FillFieldOption).or([]),
  /** The field whose new choice empties this one. */
  depends_on: text,
  required: bool.or(false),
  placeholder: text,
  visible_when: FillVisibleRule,
  /** A date that may be "至今". */
  until_today: bool.or(false),
}) {}

/** An entry of the resume as the service suggests it, ready to be changed by hand. */
export class FillEditSchema extends record('FillEditSchema', {
  fill_log_id: int,
  module: text,
  module_text: text,
  title: text,
  fields: list(FillSchemaField).or([]),
}) {}

export class FillEditSchemaResponse extends envelope('FillEditSchemaResponse', FillEditSchema) {}
