import { setTimeout as realPause } from 'node:timers/promises';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { useAppPhone } from '../../server/appPhone.ts';
import { balanceOf } from '../../server/assets.ts';
import { charges } from '../../server/cashier.ts';
import { orders } from '../../server/orders.ts';
import { AppChannel } from '../platform/AppChannel.ts';
import { standIn } from '../platform/host.ts';
import { buy, type Purchase } from './purchase.ts';
import { type Payment, playVendors } from './vendorsInBrowser.ts';
import { AssetPackageSku, createPackageOrder } from './packages.ts';

const phone = useAppPhone();

let ends: Payment[] = [];
const money = () => charges(phone.service.db);
const diagnoses = () => balanceOf(phone.service.db, 1001, 'RESUME_DIAGNOSIS');

beforeEach(async () => {
  // The app comes to the foreground by an event of the page.
  vi.stubGlobal('document', new EventTarget());
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  playVendors(async () => ends.shift() ?? 'cancelled');
  money().length = 0;
  orders(phone.service.db).length = 0;
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

async function startAs(role: 'candidate' | 'employer', channel = 'web') {
  standIn('tovarune_app/channel', { getAppChannelName: () => channel });
  await AppChannel.loadNameAtStart();
  await phone.start({ role });
}

/** The pauses between two questions to the service pass quickly here, its answers take the time that they take. */
async function soon<T>(work: Promise<T>): Promise<T> {
  let isOver = false;
  const ended = work.finally(() => {
    isOver = true;
  });
  while (!isOver) {
    await vi.advanceTimersByTimeAsync(200);
    await realPause(2);
  }
  return ended;
}

const pack = (channel: Purchase['channel']): Purchase => ({
  item: 'RESUME_DIAGNOSIS_5',
  channel,
  createOrder: () => createPackageOrder(new AssetPackageSku({ sku_code: 'RESUME_DIAGNOSIS_5' })),
});

test.each<[shop: string, channel: Purchase['channel'], payments: Payment[], ends: string[], packs: number]>([
  ['web', 'wechat', ['paid'], ['paid'], 1],
  ['web', 'alipay', ['paid'], ['paid'], 1],
  ['huawei', 'iap', ['paid'], ['paid'], 1],
  ['web', 'wechat', ['cancelled', 'paid'], ['已取消支付', 'paid'], 1],
  ['web', 'alipay', ['cancelled', 'failed', 'paid'], ['已取消支付', '支付失败', 'paid'], 1],
  ['huawei', 'iap', ['cancelled', 'paid'], ['已取消支付', 'paid'], 1],
  ['web', 'wechat', ['unanswered'], ['paid'], 1],
  ['web', 'alipay', ['unanswered'], ['paid'], 1],
  ['huawei', 'iap', ['unanswered', 'paid'], ['网络异常，请稍后查看购买结果', 'paid'], 1],
  ['web', 'wechat', ['paid', 'paid'], ['paid', 'paid'], 2],
])('%s, %s: who pays %j gets %j', async (shop, channel, payments, expected, packs) => {
  await startAs('candidate', shop);
  const before = diagnoses();
  ends = payments;
  const found: string[] = [];
  for (const _ of expected) {
    const result = await soon(buy(pack(channel)));
    found.push(result.end === 'failed' ? result.message : result.end);
  }
  expect(found).toEqual(expected);
  expect([money().length, diagnoses() - before]).toEqual([packs, packs * 5]);
});
