// The built app at phone size with the processor slowed four times: figures to compare, never a test.
import { gzipSync } from 'node:zlib';
import { startServer } from '../server/main.ts';
import { launchBrowser, newPhone, type Page } from './browser.ts';
import { buildApp } from './build.ts';

const FIRST_SCREEN = '#app > *';
const JOB_CARD = '[data-job-card]';
const RUNS = 5;

const server = await startServer({ port: 0, distDir: await buildApp() });
const browser = await launchBrowser();
try {
  await print('first-screen script, compressed', measureFirstScript, 'KB', 60);
  await print('opening to first screen', () => medianOf(RUNS, () => measureOpening(FIRST_SCREEN)), 'ms');
  await print('opening to first jobs', () => medianOf(RUNS, () => measureOpening(JOB_CARD)), 'ms', 1800);
} finally {
  await browser.close();
  await server.close();
}

/** All scripts that were asked for before the first screen stood without its cover. */
async function measureFirstScript(): Promise<number> {
  const page = await newPhone(browser, server.url, { role: 'candidate' });
  const sizes: Promise<number>[] = [];
  page.on('response', (response) => {
    if (response.request().resourceType() === 'script')
      sizes.push(response.body().then((body) => gzipSync(body).length));
  });
  await page.goto(server.url);
  await waitUncovered(page, FIRST_SCREEN);
  const total = (await Promise.all(sizes)).reduce((sum, size) => sum + size, 0);
  await page.context().close();
  return total / 1000;
}

async function measureOpening(wanted: string): Promise<number> {
  const page = await newSlowPhone();
  await page.goto(server.url, { waitUntil: 'commit' });
  const time = await waitUncovered(page, wanted);
  await page.context().close();
  return time;
}

/** Gives the milliseconds since the page was asked for, by the page's own clock. */
async function waitUncovered(page: Page, wanted: string): Promise<number> {
  const found = await page.waitForFunction(
    (selector) =>
      document.querySelector(selector) && !document.querySelector('[data-launch-cover]') && performance.now(),
    wanted,
    { timeout: 10_000 },
  );
  return Number(await found.jsonValue());
}

async function newSlowPhone(): Promise<Page> {
  const page = await newPhone(browser, server.url, { role: 'candidate' });
  const session = await page.context().newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  return page;
}

async function medianOf(runs: number, measure: () => Promise<number>): Promise<number> {
  const times: number[] = [];
  for (let run = 0; run < runs; run++) times.push(await measure());
  return times.sort((a, b) => a - b)[Math.floor(runs / 2)]!;
}

/** A figure that can't be taken doesn't keep the others from being printed. */
async function print(what: string, measure: () => Promise<number>, unit: 'ms' | 'KB', goal?: number) {
  try {
    const figure = `${what}: ${(await measure()).toFixed(unit === 'ms' ? 0 : 1)} ${unit}`;
    console.log(goal ? `${figure} (goal: under ${goal} ${unit})` : figure);
  } catch (failure) {
    console.log(`${what}: not measured (${(failure as Error).message.split('\n')[0]})`);
    process.exitCode = 1;
  }
}
