/*
 * Reads the replies about a candidate's membership, the products on sale and the orders for them.
 * VipOffer also answers which product to start with and whether a paid type is held, and the
 * functions at the end turn a product's price into text. Amounts in cents are whole numbers and
 * become yuan only there.
 */
import {
  int,
  lenientBool,
  lenientInt,
  lenientList,
  lenientRecord,
  lenientText,
  record,
  text,
} from '../../records/index.ts';
import { envelope } from '../../records/replies.ts';

/** The candidate's membership, as far as the service knows of one. */
class CandidateVipStatus extends record('CandidateVipStatus', {
  is_vip: lenientBool,
  /** In force now. */
  is_active: lenientBool,
  /** As the service writes it. */
  end_time: text,
  days_left: int.or(0),
}) {}
export class CandidateVipStatusResponse extends envelope(
  'CandidateVipStatusResponse',
  lenientRecord(CandidateVipStatus),
) {}

/** A membership on sale for a number of days. */
export class VipProduct extends record('VipProduct', {
  sku_code: text,
  duration_days: int.or(0),
  price_cents: int.or(0),
  price_yuan: lenientText,
  iap_product_id: text,
  is_recommended: int.or(0),
}) {
  /**
   * Only exactly 60 days gives the first name; every other duration, the default 0 included, gives
   * the second.
   */
  get name(): string {
    return this.duration_days === 60 ? '双月' : '月度';
  }
}

class VipEntitlement extends record('VipEntitlement', {
  entitlement_code: text,
  /** "ACCESS_BOOL" for what one has or hasn't; anything else is counted. */
  behavior_type: text,
  default_bool: int,
  default_limit: int.or(0),
}) {}
/**
 * Free and plus share this shape, which lets the two be set side by side.
 */
export class VipTierEntitlements extends record('VipTierEntitlements', {
  entitlements: lenientList(VipEntitlement),
}) {}
class VipBenefitsCompare extends record('VipBenefitsCompare', {
  free: lenientRecord(VipTierEntitlements),
  plus: lenientRecord(VipTierEntitlements),
}) {}

const FREE_TYPE = 'D_FREE';

export class VipOffer extends record('VipOffer', {
  current_vip_type_code: text,
  products: lenientList(VipProduct),
  benefits_compare: lenientRecord(VipBenefitsCompare),
}) {
  /**
   * A missing or empty code counts as not paid, as does FREE_TYPE; every other code counts as
   * paid, even one this code doesn't know.
   */
  get hasPaidVipType(): boolean {
    return Boolean(this.current_vip_type_code) && this.current_vip_type_code !== FREE_TYPE;
  }

  /**
   * Null for no code, an empty one, or one that isn't among the products of this offer.
   */
  findProduct(skuCode: string | null): VipProduct | null {
    return (skuCode && this.products.find(({ sku_code }) => sku_code === skuCode)) || null;
  }

  get defaultProduct(): VipProduct | null {
    const { products } = this;
    // The order decides: a recommended product, else one of 30 days, else the first, else null.
    // With 60 and 30 days on offer and neither recommended, the 30 days win even when listed
    // second.
    return (
      products.find(({ is_recommended }) => is_recommended === 1) ??
      products.find(({ duration_days }) => duration_days === 30) ??
      products[0] ??
      null
    );
  }
}

class VipOrder extends record('VipOrder', {
  order_number: text,
  cash_payable_cents: int.or(0),
  need_pay: lenientBool,
  /** 1: it was there before. */
  reused: lenientInt.or(0),
}) {}
class VipOrderStatus extends record('VipOrderStatus', { status: lenientText }) {}

export class VipOfferResponse extends envelope('VipOfferResponse', lenientRecord(VipOffer)) {}
export class VipOrderCreateResponse extends envelope('VipOrderCreateResponse', lenientRecord(VipOrder)) {}
export class VipOrderStatusResponse extends envelope('VipOrderStatusResponse', lenientRecord(VipOrderStatus)) {}

/** Without a currency sign; the screens put their own words around it. */
export function formatVipPrice({ price_yuan, price_cents }: VipProduct): string {
  // The service's own text goes first and loses only a final ".00": "30.00" becomes "30", "29.90"
  // stays. When it is blank the cents are used and keep both decimals, so 3000 gives "30.00".
  const yuan = price_yuan.trim();
  return yuan ? yuan.replace(/\.00$/, '') : (price_cents / 100).toFixed(2);
}

/**
 * Empty for a duration below 1, since the default 0 would divide by zero. 2990 cents over 30 days
 * are 0.997 yuan a day, shown as 1.0.
 */
export const perDayPriceText = ({ price_cents, duration_days }: VipProduct): string =>
  duration_days < 1 ? '' : `低至 ¥${(price_cents / duration_days / 100).toFixed(1)}/天`;
