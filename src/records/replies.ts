import { anything, bool, int, type OptionalField, text } from './fields.ts';
import { record } from './record.ts';

/** The reply of nearly every call: `status` 200 is success, `msg` is for the user. */
export const envelope = <T extends object>(
  name: string,
  data: OptionalField<T> | (abstract new (...args: never[]) => T),
) => record(name, { status: int, data: data as OptionalField<T>, msg: text });

/** The reply of calls that only say whether it is done. */
export class BoolResultResponse extends record('BoolResultResponse', { status: int, data: bool, msg: text }) {}

/** A reply that is one text, such as an address. */
export class TextDataResponse extends record('TextDataResponse', { status: int, data: text, msg: text }) {}

/** A reply whose data is taken as it comes, or not at all. */
export class DynamicApiResponse extends record('DynamicApiResponse', { status: int, data: anything, msg: text }) {}
