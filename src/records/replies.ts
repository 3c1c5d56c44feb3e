import { bool, int, text } from './fields.ts';
import { record } from './record.ts';

/** The reply of calls that only say whether it is done. */
export class BoolResultResponse extends record('BoolResultResponse', { status: int, data: bool, msg: text }) {}
