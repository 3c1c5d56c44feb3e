/*
 * Describes the replies about a candidate's assets, credit movements and usage, and how their
 * fields are read. Each item record is listed by a payload record, which an envelope in turn wraps
 * as the reply. Missing texts read as '' and missing amounts as 0, so views can print them without
 * a null check.
 */
import { asIntOrNull, type Field, lenientInt, lenientList, lenientRecord, record } from '../records/index.ts';
import { envelope } from '../records/replies.ts';

/** Anything but a text reads as none. */
export const plainText: Field<string> = { absent: '', read: (json) => (typeof json === 'string' ? json : '') };

/** Something that the candidate can use, however it was obtained. */
export class MemberAssetItem extends record('MemberAssetItem', {
  name: plainText,
  icon: plainText,
  /** How much there is, in the service's own words. */
  value_text: plainText,
  description: plainText,
  purchase_url: plainText,
  is_member_only: { absent: false, read: (json) => json === true } satisfies Field<boolean>,
}) {
  /** Where more of it is sold. */
  get targetKind(): 'diagnosis' | 'template' | null {
    // 'ai-resume' is tested first, so a link that holds both parts counts as a diagnosis. An item
    // without a link has '' here and gets null.
    if (this.purchase_url.includes('ai-resume')) return 'diagnosis';
    return this.purchase_url.includes('cv/template') ? 'template' : null;
  }
}

/**
 * A balance of 0 is a real one and is kept, since `??` replaces just null; a missing or unreadable
 * balance becomes -1. Test for below 0, not for falsy.
 */
export class MemberCreditRecord extends record('MemberCreditRecord', {
  name: plainText,
  icon: plainText,
  unit: plainText,
  amount: lenientInt.or(0),
  source_type: plainText,
  source_text: plainText,
  /** Below 0 when the service names none. */
  balance_after: { absent: -1, read: (json) => asIntOrNull(json) ?? -1 } satisfies Field<number>,
  created_at: plainText,
}) {}

export class MemberUsageRecord extends record('MemberUsageRecord', {
  name: plainText,
  channel_text: plainText,
  amount: lenientInt.or(0),
  created_at: plainText,
}) {}

/**
 * The assets are listed under `items`, the two pages after it under `list`.
 */
class MemberAssets extends record('MemberAssets', { items: lenientList(MemberAssetItem) }) {}
class MemberCreditsPage extends record('MemberCreditsPage', { list: lenientList(MemberCreditRecord) }) {}
class MemberUsagePage extends record('MemberUsagePage', { list: lenientList(MemberUsageRecord) }) {}
/**
 * The payload classes above stay private to this module; the item records and these replies are
 * what others import.
 */
export class MemberAssetsResponse extends envelope('MemberAssetsResponse', lenientRecord(MemberAssets)) {}
export class MemberCreditsResponse extends envelope('MemberCreditsResponse', lenientRecord(MemberCreditsPage)) {}
export class MemberUsageResponse extends envelope('MemberUsageResponse', lenientRecord(MemberUsagePage)) {}
