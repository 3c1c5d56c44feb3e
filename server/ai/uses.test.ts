import { afterAll, afterEach, beforeAll, expect, test, vi } from 'vitest';
import { startServer } from '../http/main.ts';
import { createPhone } from '../testing/testing.ts';

let server: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  server = await startServer();
});
afterEach(() => void vi.useRealTimers());
afterAll(() => server.close());

test("the day's free uses of the AI are back at midnight in China", async () => {
  const nurse = createPhone(server, 'new-candidate');
  const quota = async () => (await nurse.call('GET', '/v1/candidate/ai/quota')).json.data.quota.remaining;
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2027-03-05T23:58:00+08:00') });
  const free = await quota();
  await nurse.call('POST', '/v1/candidate/ai/content/generate', { action: 'polish', content: '会用呼吸机' });
  expect(await quota()).toBe(free - 1);
  vi.setSystemTime(new Date('2027-03-06T00:02:00+08:00'));
  expect(await quota()).toBe(free);
});
