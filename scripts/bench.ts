// The built app at phone size with the processor slowed four times: figures to compare, never a test.
import { gzipSync } from 'node:zlib';
import { startServer } from '../server/main.ts';
import { type Browser, launchBrowser, newPhone, type Page } from './browser.ts';
import { buildApp } from './build.ts';

const LAUNCH_COVER = '[data-launch-cover]';
const JOB_CARD = '[data-job-card]';
const RUNS = 5;

const server = await startServer({ port: 0, distDir: await buildApp() });
const browser = await launchBrowser();
try {
  print('first-screen script, compressed', await measureFirstScript(browser), 'KB', 60);
  print('opening to first jobs', await medianOf(RUNS, () => measureFirstJobs(browser)), 'ms', 1800);
} finally {
  await browser.close();
  await server.close();
}

/** Everything that had been requested when the first screen stood without its cover. */
async function measureFirstScript(browser: Browser): Promise<number> {
  const page = await newPhone(browser, server.url, { role: 'candidate' });
  const sizes: Promise<number>[] = [];
  page.on('response', (response) => {
    if (response.request().resourceType() === 'script')
      sizes.push(response.body().then((body) => gzipSync(body).length));
  });
  await page.goto(server.url);
  await waitForJobs(page);
  const total = (await Promise.all(sizes)).reduce((sum, size) => sum + size, 0);
  await page.context().close();
  return total / 1000;
}

async function measureFirstJobs(browser: Browser): Promise<number> {
  const page = await newPhone(browser, server.url, { role: 'candidate' });
  await slowDown(page);
  const start = performance.now();
  await page.goto(server.url, { waitUntil: 'commit' });
  await waitForJobs(page);
  const time = performance.now() - start;
  await page.context().close();
  return time;
}

async function slowDown(page: Page) {
  const session = await page.context().newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 });
}

async function waitForJobs(page: Page) {
  await page.locator(JOB_CARD).first().waitFor();
  await page.locator(LAUNCH_COVER).waitFor({ state: 'detached' });
}

async function medianOf(runs: number, measure: () => Promise<number>): Promise<number> {
  const times: number[] = [];
  for (let run = 0; run < runs; run++) times.push(await measure());
  return times.sort((a, b) => a - b)[Math.floor(runs / 2)]!;
}

function print(what: string, value: number, unit: string, goal: number) {
  console.log(`${what}: ${value.toFixed(unit === 'ms' ? 0 : 1)} ${unit} (goal: under ${goal} ${unit})`);
}
