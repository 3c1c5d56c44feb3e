import { expect, test } from 'vitest';
import { useApp } from './app.ts';

const app = useApp();

test.each([
  ['none', '/launch_privacy'],
  ['guest', '/login'],
  ['candidate', '/doctor'],
  ['employer', '/company'],
] as const)('a phone of "%s" starts at %s, and the launch cover goes', async (role, location) => {
  const page = await app.open('/', role);
  await page.waitForURL(`**${location}`);
  await page.locator('[data-launch-cover]').waitFor({ state: 'detached' });
  expect(await page.title()).toBe('岚岫通');
});
