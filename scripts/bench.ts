// The built app at phone size with the processor slowed four times: figures to compare, never a test.
import { gzipSync } from 'node:zlib';
import type { CDPSession } from 'playwright-core';
import { postMessage } from '../server/chats/data.ts';
import { reply, withoutSignature } from '../server/http/endpoints.ts';
import { startServer } from '../server/http/main.ts';
import { createService } from '../server/http/service.ts';
import { applications } from '../server/jobs/ownLists.ts';
import { DAY } from '../server/kit/time.ts';
import { allResumes } from '../server/resumes/data.ts';
import { candidateImUid, employerImUid } from '../src/records/imAccounts.ts';
import { newPhone, type Page, type Role } from './browser.ts';
import { buildApp } from './build.ts';
import { launchBrowser } from './launchBrowser.ts';

/**
 * Matches as soon as anything is mounted directly inside #app; waitUncovered adds the condition
 * that the launch cover is gone.
 */
const FIRST_SCREEN = '#app > *';
const JOB_CARD = '[data-job-card]';
const SAMPLE_CARD = '[data-sample-job]';
/**
 * The selector that is tapped comes first, the one waited for second. `as const` keeps the pair a
 * tuple, which measureTaps asks for.
 */
const JOB = [JOB_CARD, '[data-location^="/job/detail"]'] as const;
/**
 * An odd number gives medianOf a true middle: index 2 of five sorted times.
 */
const RUNS = 5;
/** `npm run bench -- chat` takes only the figures whose names hold the word. */
const only = process.argv[2] ?? '';
/** What is tapped, and what the person then waits for. */
const CHATS = ['nav :text("消息")', '[data-conversation]'] as const;
/**
 * Starts inside the conversation that CHATS waits for, so the two can be handed to measureTaps one
 * after the other.
 */
const CHAT = ['[data-conversation] button', '[role="log"] li'] as const;

/**
 * Shared by all figures, and needed before takePhoto can run. Each figure opens a phone of its own
 * in it and closes that again.
 */
const browser = await launchBrowser();
// People's pictures are photos: the local service's drawings would cost ten times as much to show.
const photo = await takePhoto();
/**
 * Answers any name under /cdn/drawn/ with the one JPEG in `photo`.
 */
const withPhotos = () =>
  createService({
    extra: {
      'GET /cdn/drawn/:name': withoutSignature(() => reply(photo, { headers: { 'content-type': 'image/jpeg' } })),
    },
  });
/**
 * Port 0 takes a free port, so the address has to be read from `url`. The second server needs
 * another build, because only a mode other than `production` contains the gallery.
 */
const server = await startServer({ port: 0, distDir: await buildApp(), service: withPhotos() });
const gallery = await startServer({ port: 0, distDir: await buildApp('gallery'), service: withPhotos() });
// The order counts. measureDays and measureLongChat add rows to the database of `server` that stay
// there, so the openings and taps are timed before them.
try {
  await print('first-screen script, compressed', measureFirstScript, 'KB', 60);
  await print('opening to first paint', () => medianOf(RUNS, measureFirstPaint), 'ms', 300);
  await print('opening to first screen', () => medianOf(RUNS, () => measureOpening(FIRST_SCREEN)), 'ms');
  await print('opening to first jobs', () => medianOf(RUNS, () => measureOpening(JOB_CARD)), 'ms', 1450);
  await print('tap on a job to its page', () => medianOf(RUNS, () => measureTaps(JOB)), 'ms', 100);
  // Handed over without medianOf: the longest-frame figures repeat their own runs and keep the
  // smallest result.
  await print('longest frame while 10,000 entries scroll', measureLongestFrame, 'ms', 32);
  await print('first tap on the messages to the chats', () => medianOf(RUNS, () => measureTaps(CHATS)), 'ms', 200);
  await print('tap on a chat to what was said', () => medianOf(RUNS, () => measureTaps(CHATS, CHAT)), 'ms', 200);
  await print('longest frame while 40 applications a day open', measureDays, 'ms', 300);
  await print('longest frame 2,000 messages back in a chat', measureLongChat, 'ms', 50);
  await print('memory kept after fifty pages', measureMemory, 'KB', 500);
} finally {
  // The browser goes first, so that no page is still connected when the servers close.
  await browser.close();
  await server.close();
  await gallery.close();
}

async function takePhoto(): Promise<Buffer> {
  const page = await browser.newPage({ viewport: { width: 200, height: 200 } });
  await page.setContent('<body style="background: linear-gradient(#cde, #863)">');
  const picture = await page.screenshot({ type: 'jpeg' });
  await page.close();
  return picture;
}

/** All scripts that were asked for before the first screen stood without its cover. */
async function measureFirstScript(): Promise<number> {
  // Not slowed down, since the size of a script doesn't depend on the processor.
  const page = await newPhone(browser, server.url, { role: 'candidate' });
  const sizes: Promise<number>[] = [];
  // Listens before the page is opened, or the first scripts would be missed. The handler can't
  // wait for a body, so it collects promises.
  page.on('response', (response) => {
    if (response.request().resourceType() === 'script')
      sizes.push(response.body().then((body) => gzipSync(body).length));
  });
  await page.goto(server.url);
  await waitUncovered(page, FIRST_SCREEN);
  // The bodies have to be read before the context closes. A KB is 1,000 bytes here: 58,300
  // compressed bytes print as 58.3.
  const total = (await Promise.all(sizes)).reduce((sum, size) => sum + size, 0);
  await page.context().close();
  return total / 1000;
}

/** The launch cover with its picture. */
async function measureFirstPaint(): Promise<number> {
  const page = await newSlowPhone();
  // `commit` returns as soon as the answer begins to arrive, so the wait below starts long before
  // the load event.
  await page.goto(server.url, { waitUntil: 'commit' });
  // Until the first paint there is no entry; `?.` then gives undefined, and the question is asked
  // again.
  const found = await page.waitForFunction(() => performance.getEntriesByName('first-contentful-paint')[0]?.startTime);
  const time = Number(await found.jsonValue());
  await page.context().close();
  return time;
}

/**
 * Each run has a new context, so nothing that an earlier run cached makes it faster.
 */
async function measureOpening(wanted: string): Promise<number> {
  const page = await newSlowPhone();
  await page.goto(server.url, { waitUntil: 'commit' });
  const time = await waitUncovered(page, wanted);
  await page.context().close();
  return time;
}

/** Gives the milliseconds since the page was asked for, by the page's own clock. */
async function waitUncovered(page: Page, wanted: string): Promise<number> {
  // Asks again until the result is truthy. The time is the last link of the chain, so it is read
  // in the same moment in which the screen was found uncovered. After 10 seconds it throws, and
  // print reports the figure as not measured.
  const found = await page.waitForFunction(
    (selector) =>
      document.querySelector(selector) && !document.querySelector('[data-launch-cover]') && performance.now(),
    wanted,
    { timeout: 10_000 },
  );
  return Number(await found.jsonValue());
}

/** The time from the last tap until what it leads to is painted, for somebody who has read the first screen. */
async function measureTaps(...taps: (readonly [tapped: string, wanted: string])[]): Promise<number> {
  const page = await newSlowPhone();
  await page.goto(server.url);
  await waitUncovered(page, JOB_CARD);
  let time = 0;
  // With CHATS and CHAT the first round only leads to the list of chats; the second overwrites
  // `time`, and that is what is returned.
  for (const [tapped, wanted] of taps) {
    // What the app still does after its first screen gets four seconds, so that it weighs less on
    // the tap.
    await page.waitForTimeout(4000);
    // Not awaited here: the promise is fulfilled only after the click, so waiting for it before
    // the tap would never end. The clock starts at the event's own time stamp, which leaves out
    // the search for the element.
    const shown = page.evaluate(
      (selector) =>
        new Promise<number>((done) =>
          addEventListener(
            'click',
            async ({ timeStamp }) => {
              // Looks once per frame. The further frame after it lets the one with the wanted
              // element be painted: found at 48 ms, it may give 64.
              while (!document.querySelector(selector)) await new Promise(requestAnimationFrame);
              await new Promise(requestAnimationFrame);
              done(performance.now() - timeStamp);
            },
            { once: true, capture: true },
          ),
        ),
      wanted,
    );
    await page.locator(tapped).first().tap();
    time = await shown;
  }
  await page.context().close();
  return time;
}

/**
 * The caller closes the page's context, and the devtools session ends with it.
 */
async function openGallery(tapped: string): Promise<{ page: Page; devtools: CDPSession }> {
  const page = await newPhone(browser, gallery.url, { role: 'candidate' });
  await page.goto(`${gallery.url}/gallery?lists`);
  // Without `exact`, 'List' would match 'Long list' too.
  await page.getByText(tapped, { exact: true }).tap();
  await page.locator(`${SAMPLE_CARD}, ${JOB_CARD}`).first().waitFor();
  return { page, devtools: await page.context().newCDPSession(page) };
}

/** A slow list is slow each time; a frame that only one run lost was lost to something else on this machine. */
async function measureLongestFrame(): Promise<number> {
  const times: number[] = [];
  for (let run = 0; run < RUNS; run++) times.push(await measureScrolling());
  return Math.min(...times);
}

async function measureScrolling(): Promise<number> {
  const { page, devtools } = await openGallery('Long list');
  // A negative distance moves the finger up, and so the list down.
  const time = await throw6Times(page, devtools, -1500);
  await page.context().close();
  return time;
}

/** Each throw brings more of the 2,400 messages. */
async function measureLongChat(): Promise<number> {
  const [from, to] = [employerImUid(1002), candidateImUid(1001)];
  // Written straight into the service's database before the phone opens the app.
  for (let i = 0; i < 2400; i++) postMessage(server.service.db, { from, to, kind: 1, content: { text: `第${i}条` } });
  const page = await newPhone(browser, server.url, { role: 'candidate' });
  await page.goto(server.url);
  await waitUncovered(page, JOB_CARD);
  for (const [tapped] of [CHATS, CHAT]) await page.locator(tapped).first().tap();
  await page.locator(CHAT[1]).first().waitFor();
  await page.evaluate(async (row) => {
    // Showing the oldest row makes the chat bring older ones. The loop has no time limit, so the
    // chat that was tapped must hold at least 2,000 messages; 2,400 leave some for the throws.
    while (document.querySelectorAll(row).length < 2000) {
      document.querySelector(row)?.scrollIntoView();
      await new Promise(requestAnimationFrame);
    }
  }, CHAT[1]);
  const devtools = await page.context().newCDPSession(page);
  const times: number[] = [];
  for (let run = 0; run < RUNS; run++) times.push(await throw6Times(page, devtools, 1500));
  await page.context().close();
  return Math.min(...times);
}

/** A recruiter opens the list of those who applied, again and again. */
async function measureDays(): Promise<number> {
  const { db } = server.service;
  const sent = allResumes(db)
    .slice(0, 800)
    .map(({ resume: { id: resume_id, user_id } }, i) => {
      // Forty to a day: 0 to 39 are of today, 40 to 79 of yesterday, and 760 to 799 of nineteen
      // days ago.
      const at = Date.now() - Math.floor(i / 40) * DAY;
      return { id: 500_000 + i, resume_id, user_id, job_id: 5002, attachment_id: 0, at, read_at: at };
    });
  applications(db).push(...sent);
  const page = await newSlowPhone('employer');
  await page.goto(server.url);
  await page.locator('nav').getByText('我的').tap();
  const times: number[] = [];
  for (let run = 0; run < RUNS; run++) {
    await page.waitForTimeout(1000);
    // The watch starts before the tap and is awaited after it. It ends at the first `time`
    // element, so each run goes back to a page without one.
    const longest = longestFrame(page, 'time');
    await page.getByText('投递', { exact: true }).tap();
    times.push(await longest);
    await page.getByLabel('返回').tap();
  }
  await page.context().close();
  return Math.min(...times);
}

/** The page notes how long each frame takes, for so many milliseconds or until something has come into sight. */
function longestFrame(page: Page, until: number | string): Promise<number> {
  return page.evaluate(async (end) => {
    let longestYet = 0;
    const start = await new Promise<number>(requestAnimationFrame);
    for (let last = start, isOver = false; !isOver; ) {
      // Decided before the next frame is awaited, so the frame in which the wanted element is
      // drawn still counts. Frames at 0, 16, 32 and 132 ms give 100.
      isOver = typeof end === 'string' ? document.querySelector(end) !== null : last > start + end;
      const now = await new Promise<number>(requestAnimationFrame);
      longestYet = Math.max(longestYet, now - last);
      last = now;
    }
    return longestYet;
  }, until);
}

/** A finger throws the list again and again. */
async function throw6Times(page: Page, devtools: CDPSession, yDistance: number): Promise<number> {
  // Slowed only now, so that the way to the list goes at full speed.
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  await page.waitForTimeout(1000);
  const longest = longestFrame(page, 4000);
  // Starts near the edge that the finger moves away from, which leaves it room on a screen 844
  // high.
  const place = { x: 200, y: yDistance < 0 ? 700 : 150 };
  const throws = { speed: 3000, repeatCount: 6, repeatDelayMs: 50 };
  await devtools.send('Input.synthesizeScrollGesture', { ...place, yDistance, ...throws });
  return longest;
}

/** The first pages fill caches that stay; what the next fifty leave behind is lost. */
async function measureMemory(): Promise<number> {
  const { page, devtools } = await openGallery('List');
  // Begins and ends with the list open, so both readings are taken in the same state.
  const openAgain = async (times: number) => {
    for (let i = 0; i < times; i++) {
      await page.getByLabel('返回').last().tap();
      await page.locator(SAMPLE_CARD).first().waitFor({ state: 'detached' });
      await page.getByText('List', { exact: true }).tap();
      await page.locator(SAMPLE_CARD).first().waitFor();
    }
    // Without this, garbage that merely hasn't been collected yet would count as kept.
    await devtools.send('HeapProfiler.collectGarbage');
    return (await devtools.send('Runtime.getHeapUsage')).usedSize;
  };
  const before = await openAgain(5);
  const after = await openAgain(50);
  await page.context().close();
  // A heap that has shrunk counts as 0; growth of 300,000 bytes prints as 300.0 KB.
  return Math.max(0, after - before) / 1000;
}

async function newSlowPhone(role: Role = 'candidate'): Promise<Page> {
  // Slowed before anything is opened, so that loading and starting the app are slowed too.
  const page = await newPhone(browser, server.url, { role });
  const session = await page.context().newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  return page;
}

async function medianOf(runs: number, measure: () => Promise<number>): Promise<number> {
  const times: number[] = [];
  for (let run = 0; run < runs; run++) times.push(await measure());
  // The comparison is needed because a plain sort compares as text and would put 1000 before 200.
  // `runs` must be at least 1.
  return times.sort((a, b) => a - b)[Math.floor(runs / 2)]!;
}

/** A figure that can't be taken doesn't keep the others from being printed. */
async function print(what: string, measure: () => Promise<number>, unit: 'ms' | 'KB', goal?: number) {
  // Without a word `only` is empty, which every name includes. Upper and lower case count.
  if (!what.includes(only)) return;
  try {
    const figure = `${what}: ${(await measure()).toFixed(unit === 'ms' ? 0 : 1)} ${unit}`;
    // The goal is only printed; a figure above it doesn't make the run fail.
    console.log(goal ? `${figure} (goal: under ${goal} ${unit})` : figure);
  } catch (failure) {
    console.log(`${what}: not measured (${(failure as Error).message.split('\n')[0]})`);
    // Sets the code without leaving, so the other figures and the closing of the servers still
    // follow.
    process.exitCode = 1;
  }
}
