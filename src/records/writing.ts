import { lenientBool, lenientInt, lenientRecord, lenientText } from './fields.ts';
import { record } from './record.ts';

/** How often the AI may still be asked for a text today; without a count it has no limit. */
export class AiQuota extends record('AiQuota', { is_vip: lenientBool, remaining: lenientInt }) {
  get isUnlimited(): boolean {
    return this.is_vip || this.remaining === null;
  }
}

const quota = lenientRecord(AiQuota).or(new AiQuota());

class AiQuotaData extends record('AiQuotaData', { quota }) {}
class AiGenerateResult extends record('AiGenerateResult', { text: lenientText, quota }) {}

const reply = { code: lenientInt, status: lenientInt, msg: lenientText };

export class AiQuotaResponse extends record('AiQuotaResponse', { ...reply, data: lenientRecord(AiQuotaData) }) {}
export class AiGenerateResponse extends record('AiGenerateResponse', {
  ...reply,
  data: lenientRecord(AiGenerateResult),
}) {}
