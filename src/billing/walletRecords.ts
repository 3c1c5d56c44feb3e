/*
 * Describes the replies about recharging and the wallet as records, from the single item up to the
 * whole reply. Each inner class stands before the one that uses it, because the `extends` calls
 * run while the module loads and can't read a class declared further down.
 */
import { int, list, record, text } from '../records/index.ts';
import { envelope } from '../records/replies.ts';

/**
 * The price and the amount ordered are separate fields; neither can be taken for the other.
 */
export class RechargePreset extends record('RechargePreset', {
  preset_id: text,
  /** What the order is made with. */
  amount: int,
  /** Says in the service's own words what the preset gives. */
  label: text,
  price_yuan: int,
  is_recommended: int,
  ks: int,
  bonus: int,
}) {}
/**
 * The limits come beside the presets, in the same reply.
 */
class RechargeOptions extends record('RechargeOptions', {
  presets: list(RechargePreset),
  min_amount: int,
  max_amount: int,
}) {}
/**
 * Spells out its fields, with both a code and a status, where the other replies here use
 * `envelope`.
 */
export class RechargeOptionsResponse extends record('RechargeOptionsResponse', {
  code: int,
  status: int,
  msg: text,
  data: RechargeOptions,
}) {}

class AssetBalance extends record('AssetBalance', { asset_code: text, balance: int }) {}
class AssetBalanceData extends record('AssetBalanceData', { balances: list(AssetBalance) }) {}
export class AssetBalanceResponse extends envelope('AssetBalanceResponse', AssetBalanceData) {}

/** One movement of the wallet. */
export class AssetJournalEntry extends record('AssetJournalEntry', {
  id: int,
  user_id: int,
  asset_code: text,
  change_type: text,
  amount: int,
  balance_snapshot: int,
  batch_id: int,
  biz_id: text,
  biz_type: text,
  remark: text,
  created_at: text,
}) {}
/**
 * One page of the movements; `total` comes beside the entries of this page.
 */
class AssetJournalList extends record('AssetJournalList', {
  total: int,
  page: int,
  page_size: int,
  list: list(AssetJournalEntry),
}) {}
export class AssetJournalResponse extends envelope('AssetJournalResponse', AssetJournalList) {}
