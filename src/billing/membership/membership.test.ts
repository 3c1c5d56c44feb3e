/*
 * Tests the membership from the reading of prices to a finished purchase, against the app's own
 * server code running in the test. The first part checks pure functions with tables of input and
 * result. The second starts a phone with a logged-in candidate, opens the providers as a page
 * would, and lets a scripted list decide how each payment ends. Server data and that script are
 * shared between these tests, so memberships and charges are cleared before each one.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { charges } from '../../../server/billing/cashier.ts';
import { memberships } from '../../../server/billing/data.ts';
import { useAppPhone } from '../../../server/testing/appPhone.ts';
import { PageStatus } from '../../state/index.ts';
import { candidateVipStatusProvider } from '../../subjects/membership/candidateVipStatus.ts';
import { formatVipPrice, perDayPriceText, VipOffer, VipProduct } from '../../subjects/membership/records.ts';
import { type Payment, playVendors } from '../vendorsInBrowser.ts';
import { WeeklyDeliveryReport } from './centreRecords.ts';
import { compareBenefits } from './comparison.ts';
import { memberCenterProvider } from './MemberCenterController.ts';
import { vipPurchaseProvider } from './VipPurchaseController.ts';
import { buildWeeklyReportSeries } from './weeklyReport.ts';

// price_yuan wins where it is filled in, else the cents are used: 990 gives 9.90. The daily price
// comes from the cents: in the second row 2990 over some 30 days is ¥1.0, where 19.9 yuan would
// give about 0.65. Without a price or length there is no daily price.
test.each([
  [{ price_yuan: '19.00', price_cents: 1900, duration_days: 60 }, '19', '双月', '低至 ¥0.3/天'],
  [{ price_yuan: 19.9, price_cents: 2990, duration_days: 30.9 }, '19.9', '月度', '低至 ¥1.0/天'],
  [{ price_yuan: ' ', price_cents: 990, duration_days: 90 }, '9.90', '月度', '低至 ¥0.1/天'],
  [{}, '0.00', '月度', ''],
])('the plan %j costs %s', (json, price, name, perDay) => {
  const plan = VipProduct.fromJson(json);
  expect([formatVipPrice(plan), plan.name, perDayPriceText(plan)]).toEqual([price, name, perDay]);
});

// A recommended plan comes first, then one of 30 days, then the first in the list. Something that
// isn't a list counts as no plans.
test.each([
  [[{ sku_code: 'a' }, { sku_code: 'b', duration_days: 30 }, { sku_code: 'c', is_recommended: 1 }], 'c'],
  [[{ sku_code: 'a' }, { sku_code: 'b', duration_days: 30 }], 'b'],
  [[{ sku_code: 'a' }], 'a'],
  ['none', undefined],
])('of %j the plan %s is chosen at first', (products, code) => {
  expect(VipOffer.fromJson({ products }).defaultProduct?.sku_code).toBe(code);
});

/**
 * Joins figure and member as the table shows them. The input is unknown because it passes through
 * fromJson like a reply.
 */
const cellsOf = (benefits_compare: unknown, days = 30) =>
  compareBenefits(VipOffer.fromJson({ benefits_compare }), days).map(({ figure, member }) => figure + member);

test('the comparison shows what the service grants, and everything when it does not say', () => {
  const all = ['30天内不限次数', '30天内不限岗位', '每周1 份', '30天内不限次数'];
  // Both ways of not saying: no comparison, and a tier without entitlements. The 0 days of the
  // first also show the fallback to 30.
  expect([cellsOf(undefined, 0), cellsOf({ plus: {} })]).toEqual([all, all]);
  const insight = { entitlement_code: 'ENT_CASTING_INSIGHT_VIP', behavior_type: 'ACCESS_BOOL' };
  // As soon as one entitlement is listed, the others count as absent, so just the second cell
  // differs between the two cases.
  const rest = (member: string) => ['60天内可用', `60${member}`, '每周未包含', '60未包含'];
  expect(cellsOf({ plus: { entitlements: [{ ...insight, default_bool: 1 }] } }, 60)).toEqual(rest('天内不限岗位'));
  expect(cellsOf({ plus: { entitlements: [{ ...insight, default_bool: 0 }] } }, 60)).toEqual(rest('未包含'));

  // Pairs limits with codes by position. The third code that the comparison knows is left out and
  // counts as 0.
  const free = (...limits: number[]) => ({
    entitlements: ['ENT_AI_RESUME_EDIT', 'ENT_RESUME_DIAGNOSIS_AI'].map((entitlement_code, index) => ({
      ...{ entitlement_code, default_limit: limits[index] },
    })),
  });
  // Row 0 is the AI row, the one whose last column depends on the free tier.
  const quotas = [free(0, 3), free(2, 3), free(0, 0)].map(
    (tier) => compareBenefits(VipOffer.fromJson({ benefits_compare: { free: tier } }), 30)[0]?.others,
  );
  expect(quotas).toEqual(['3 次', '2 次', '18元 20次']);
});

// A bar is the day's share of the highest count: 2 of 4 gives 50. Zero still gets 3, and a small
// count at least 8: 1 of 40 would be 2.5.
test.each([
  [
    [0, 2, 4, 0, 1, 0, 0],
    [3, 50, 100, 3, 25, 3, 3],
  ],
  [
    [1, '40', null],
    [8, 100, 3, 3, 3, 3, 3],
  ],
  [undefined, [3, 3, 3, 3, 3, 3, 3]],
])('a week of %j has bars of %j', (view_me, bars) => {
  // Seven labels, however short the counts are: days without a number get the bar of a zero.
  const days = Array.from({ length: 7 }, (_, index) => ({ label: `${index}` }));
  const [views] = buildWeeklyReportSeries(WeeklyDeliveryReport.fromJson({ days, view_me }));
  expect(views?.days.map(({ percentage }) => percentage)).toEqual(bars);
});

const phone = useAppPhone();
/**
 * How the coming payments end, taken from the front; once empty, a payment counts as cancelled.
 */
let ends: Payment[] = [];

beforeEach(async () => {
  // A bare EventTarget can take listeners, which is as much of a document as this gives.
  vi.stubGlobal('document', new EventTarget());
  playVendors(async () => ends.shift() ?? 'cancelled');
  memberships(phone.service.db).clear();
  // Empties the array in place, so that whoever holds it sees the change.
  charges(phone.service.db).length = 0;
  await phone.start({ role: 'candidate' });
  // Vitest runs a function returned from beforeEach after the test.
  return () => vi.unstubAllGlobals();
});

/** The page with the plans, opened and loaded. */
async function openPlans() {
  // Watching starts the load, so the test must call close at its end.
  const close = vipPurchaseProvider.watch(() => {});
  // Waits for the end of the load, be it good or bad, so that failures can be tested too.
  await vi.waitFor(() => expect(vipPurchaseProvider.read().pageStatus).not.toBe(PageStatus.busyState));
  return { plans: vipPurchaseProvider.holder, close };
}
const daysLeft = () => candidateVipStatusProvider.read().data?.days_left;

test('a membership is there at once wherever it shows, and renewing adds to it', async () => {
  await vi.waitFor(() => expect(daysLeft()).toBe(0));
  const { plans, close } = await openPlans();
  // One outcome for each of the three purchases below, in their order.
  ends = ['cancelled', 'paid', 'paid'];
  await expect(plans.purchase('wechat')).rejects.toMatchObject({ message: '已取消支付' });
  plans.selectSku('D_PLUS_30D');
  expect(await plans.purchase('wechat')).toBe('开通成功');
  await vi.waitFor(() => expect(daysLeft()).toBe(30));
  // An unknown code falls back to the default plan, whose 60 days come on top of the 30.
  plans.selectSku('no longer sold');
  expect(await plans.purchase('alipay')).toBe('订单已支付，会员已开通');
  await vi.waitFor(() => expect(daysLeft()).toBe(90));
  // The cancelled attempt left no charge.
  expect(charges(phone.service.db).map(({ amount }) => amount)).toEqual([1990, 2990]);
  close();
});

const ORDER = 'POST /v1/candidate/vip/orders';

// In the first row 0 cents make the order free although need_pay says otherwise. The others fail
// before there is an order, and the service's words reach the buyer.
test.each([
  ['nothing to pay', { data: { order_number: '1', need_pay: 'true', cash_payable_cents: 0 } }, '开通成功'],
  ['no order', { data: {}, msg: '今日名额已满' }, '今日名额已满'],
  ['a refusal', { status: 500, msg: '该套餐已下架' }, '该套餐已下架'],
])('%s: no payment is opened', async (_, reply, text) => {
  const { plans, close } = await openPlans();
  phone.service.answerNext(ORDER, reply);
  ends = ['paid'];
  // Success and failure both come down to a text, so one expectation serves all rows.
  expect(await plans.purchase('wechat').catch(({ message }) => message)).toBe(text);
  // The outcome is still in the list, so no payment was asked for, and paying is off again.
  expect([ends, plans.state.paying]).toEqual([['paid'], false]);
  close();
});

test('without plans nothing is sold; a failed load can be tried again', async () => {
  phone.service.answerNext('GET /v1/candidate/vip/offer', { data: null, msg: '活动准备中' });
  const { plans, close } = await openPlans();
  expect(plans.state).toMatchObject({ pageStatus: PageStatus.errorState, error: { message: '活动准备中' } });
  // Rejected before buy is called, so the missing channel plays no part.
  await expect(plans.purchase(null)).rejects.toMatchObject({ message: '暂未获取到套餐配置' });
  // The prepared answer served one request; this one gets the regular offer.
  await plans.load();
  expect(plans.state).toMatchObject({ pageStatus: PageStatus.dataFetchState, error: null });
  close();
});

test('the centre does without reminders, and keeps what it shows when a reload fails', async () => {
  phone.service.answerNext('GET /v1/candidate/casting/weekly', { status: 500 });
  const close = memberCenterProvider.watch(() => {});
  const state = () => memberCenterProvider.read();
  await vi.waitFor(() => expect(state().status).toBe(PageStatus.dataFetchState));
  // Failed reminders leave null and don't spoil the page.
  expect([state().reminders, state().overview?.vip.is_vip]).toEqual([null, false]);
  const { load, selectSeries } = memberCenterProvider.holder;
  // There are two series, so 2 and -1 are out of range and leave the choice at 1.
  for (const index of [1, 2, -1]) selectSeries(index);
  expect(state().selectedSeries).toBe(1);

  phone.service.answerNext('GET /v1/candidate/member/overview', { status: 500 });
  await load();
  // The five benefits are from the first load; the failed one changed neither them nor the status.
  expect([state().status, state().overview?.benefits.length]).toEqual([PageStatus.dataFetchState, 5]);
  await load();
  // Without a membership the reminders are locked: the total is told, the jobs are not.
  expect(state().reminders).toMatchObject({ locked: true, available: true, total_castings: 36, overdue_jobs: [] });
  close();
});
