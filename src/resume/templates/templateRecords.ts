import {
  asBool,
  asIntOrNull,
  asJsonMap,
  bool,
  type Field,
  int,
  lenientBool,
  lenientInt,
  lenientList,
  lenientRecord,
  record,
  text,
} from '../../records/index.ts';
import { formatFen } from '../../records/yuan.ts';

/** One layout in which the resume can be printed, as the store shows it. Prices are in fen. */
export class ResumeTemplate extends record('ResumeTemplate', {
  id: int.or(0),
  name: text.or(''),
  coverUrl: text.or(''),
  priceCents: int.or(0),
  originalPriceCents: int.or(0),
  vipExclusive: bool.or(false),
  /** The person is a member. */
  vipActive: bool.or(false),
  entitled: bool.or(false),
  /** "PURCHASED", "VIP" or "NONE". */
  entitledReason: text.or('NONE'),
}) {
  get priceLabel(): string {
    if (this.priceCents < 1) return '免费';
    if (this.entitled) return this.entitledReason === 'PURCHASED' ? '已购买' : '会员免费';
    return `¥${formatFen(this.priceCents)}`;
  }

  /** The price before the discount; none without one. */
  get originalPriceLabel(): string | null {
    const isReduced = this.priceCents > 0 && this.priceCents < this.originalPriceCents;
    return isReduced ? `¥${formatFen(this.originalPriceCents)}` : null;
  }

  get hasVipBenefit(): boolean {
    return this.vipActive || this.entitledReason === 'VIP';
  }
}

/** The service writes some names in either of two ways; the first counts. */
const templateInStore: Field<ResumeTemplate | null> = {
  absent: null,
  read(json) {
    const map = asJsonMap(json) ?? {};
    return ResumeTemplate.fromJson({
      id: asIntOrNull(map.id),
      name: map.name,
      coverUrl: map.coverUrl ?? map.cover_url,
      priceCents: asIntOrNull(map.price_cents ?? map.price),
      originalPriceCents: asIntOrNull(map.priceOriginal ?? map.price_original),
      vipExclusive: asBool(map.vipExclusive ?? map.is_vip_exclusive),
      vipActive: asBool(map.vipActive ?? map.vip_active),
      entitled: asBool(map.entitled),
      entitledReason: map.entitledReason,
    });
  },
};

class ResumeTemplatePage extends record('ResumeTemplatePage', { list: lenientList(templateInStore) }) {}

const templateReply = <T extends object>(name: string, data: abstract new (...args: never[]) => T) =>
  record(name, { code: lenientInt, status: lenientInt, msg: text, data: lenientRecord(data) });

interface TemplateReply<T> {
  readonly status: number | null;
  readonly code: number | null;
  readonly data: T;
}

/** A reply of the template service is good when its `status` or its `code` is 200. */
export const goodData = <T>({ status, code, data }: TemplateReply<T>): T | null =>
  status === 200 || code === 200 ? data : null;

export class ResumeTemplateListResponse extends templateReply('ResumeTemplateListResponse', ResumeTemplatePage) {}

export class ResumeTemplateDetail extends record('ResumeTemplateDetail', { id: lenientInt, code: text, name: text }) {}
export class ResumeTemplateDetailResponse extends templateReply('ResumeTemplateDetailResponse', ResumeTemplateDetail) {}

/** `access_type` is "vip" when the membership grants the template. */
export class TemplateAccess extends record('TemplateAccess', {
  has_access: lenientBool,
  access_type: text.or('none'),
}) {}
export class TemplateAccessResponse extends templateReply('TemplateAccessResponse', TemplateAccess) {}

export class TemplateOffer extends record('TemplateOffer', {
  original_price: lenientInt.or(0),
  offer_price: lenientInt.or(0),
  iap_product_id: text,
}) {}
export class TemplateOfferResponse extends templateReply('TemplateOfferResponse', TemplateOffer) {}

class TemplateIapOrder extends record('TemplateIapOrder', { order_number: text.or(''), iap_token: text }) {}
export class TemplateIapOrderResponse extends templateReply('TemplateIapOrderResponse', TemplateIapOrder) {}

const NUMBERED_STATUS: Record<number, string> = { 1: 'PAID', 2: 'CANCELLED', 3: 'REFUNDED' };

/** A text as it was sent; older services send a number. */
const orderStatus: Field<string> = {
  absent: '',
  read: (json) => {
    if (typeof json === 'number') return NUMBERED_STATUS[json] ?? 'PENDING';
    return typeof json === 'string' ? json : '';
  },
};
class TemplateOrder extends record('TemplateOrder', { status: orderStatus }) {}
export class TemplateOrderResponse extends templateReply('TemplateOrderResponse', TemplateOrder) {}
