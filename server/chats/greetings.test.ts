import { afterAll, beforeAll, expect, test } from 'vitest';
import { startServer } from '../http/main.ts';
import { openJobs } from '../jobs/data.ts';
import { createPhone } from '../testing/testing.ts';

let server: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  server = await startServer();
});
afterAll(() => server.close());

test('a chat begins with the greeting that the settings name, or with none', async () => {
  const nurse = createPhone(server, 'candidate');
  const ask = async (method: string, path: string, fields = {}) =>
    (await nurse.call(method, `/v1/candidate/im/${path}`, fields)).json.data;
  const greetAt = async (company: number) => {
    const { id: job_id, user_id: company_user_id } = openJobs(server.service.db, company)[0]!;
    const { conv_id, greet_sent } = await ask('POST', 'greet/start', { company_user_id, job_id });
    const { list } = await ask('GET', `messages?conv_id=${conv_id}`);
    return [greet_sent, list[0].content.payload.text];
  };
  // One of their own waits for its review.
  const [own] = await ask('POST', 'settings/greet', { content: '您好，我是小林' });
  await ask('PUT', 'settings/greet', { greet_id: own.id });
  const { setting } = await ask('GET', 'settings');
  expect(setting.greet_id).toBe(own.id);
  expect(await greetAt(9021)).toEqual([true, setting.greet]);
  await ask('POST', 'settings/greet/close');
  expect(await greetAt(9022)).toEqual([false, '']);
});
