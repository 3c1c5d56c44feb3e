/*
 * Checks the texts that the billing pages show, by reading raw JSON into records and comparing
 * what the text functions make of them. The rows lean on untidy replies: numbers sent as strings,
 * absent fields, blank remarks and statuses that have no wording.
 */
import { expect, test } from 'vitest';
import { listPriceText, perUsePriceText, priceText } from './AssetPackagesController.ts';
import { huaweiProductOf, kestoProductOf } from './huaweiProducts.ts';
import { journalAmountText, journalEntryTitle } from './journal.ts';
import { orderAmountText, orderState, orderTimeText } from './orderList.ts';
import { CandidateOrderItem } from './paymentRecords.ts';
import { AssetPackageSku } from './ValueAddedServicesApi.ts';
import { AssetJournalEntry } from './walletRecords.ts';

// The list price appears only where it differs from the price, and an amount of 0 gives no price
// per use. In the second row 9.9 / 30 gives 0.33.
test.each([
  [{ price_yuan: 19, amount: 10 }, ['¥19', '', '折合每次 ¥1.9']],
  [{ price_yuan: 9.9, price_original_yuan: 9.9, amount: 30 }, ['¥9.9', '', '折合每次 ¥0.33']],
  [{ price_yuan: '9.95', price_original_yuan: 12, amount: 0 }, ['¥9.95', '¥12', '']],
])('a pack of %j costs %j', (json, texts) => {
  const sku = AssetPackageSku.fromJson(json);
  expect([priceText(sku), listPriceText(sku), perUsePriceText(sku)]).toEqual(texts);
});

// The sign doesn't follow change_type alone: a debit remarked as 充值退回 counts as income. A blank
// remark falls back to type and business type, and an absent amount reads as 0.
test.each([
  [{ change_type: 'CREDIT', amount: 20 }, '+20', 'CREDIT'],
  [{ change_type: 'debit', remark: '充值退回', amount: 5 }, '+5', '充值退回'],
  [{ change_type: 'debit', remark: ' ', biz_type: 'RESUME' }, '-0', 'debit · RESUME'],
  [{ remark: 'Credit by hand', amount: 1 }, '+1', 'Credit by hand'],
  [{ asset_code: 'ASSET_KS', amount: 3 }, '-3', 'ASSET_KS'],
])('the movement %j reads %s, %s', (json, amount, title) => {
  const entry = AssetJournalEntry.fromJson(json);
  expect([journalAmountText(entry), journalEntryTitle(entry)]).toEqual([amount, title]);
});

// Amounts are in cents, so 1990 reads 19.9 and 2000.9 reads 20. An unknown status shows as it
// came, and a time of 0 as a dash.
test.each([
  [{ status: 'paid', total_amount: 1990, created_at: '0' }, ['已支付', '¥ 19.9', '-']],
  [{ status: 'ON_HOLD', total_amount: 5 }, ['ON_HOLD', '¥ 0.05', '-']],
  [
    { total_amount: 2000.9, created_at: new Date(2024, 2, 5, 9, 7).getTime() / 1000 },
    ['未知', '¥ 20', '2024-03-05 09:07'],
  ],
])('the order %j reads %j', (json, texts) => {
  const order = CandidateOrderItem.fromJson(json);
  expect([orderState(order).label, orderAmountText(order), orderTimeText(order)]).toEqual(texts);
});

// Blanks around a code and its case don't matter. What has no product gives null.
test('the shop has products of its own for what the service sells', () => {
  expect([' resume_diagnosis_20 ', 'RESUME_TEMPLATE_1003', 'RESUME_TEMPLATE_1002', ''].map(huaweiProductOf)).toEqual([
    'com.tovarune.pkg.diagnosis.20',
    'com.tovarune.template.1003',
    null,
    null,
  ]);
  expect([98, 50].map(kestoProductOf)).toEqual(['com.tovarune.kesto.98', null]);
});
