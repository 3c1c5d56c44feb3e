import type { Browser, Page } from 'playwright-core';
import { createService } from '../server/http/service.ts';
import { type SeededRole, seedSession } from '../server/people/sessions.ts';

export type Role = SeededRole | 'guest' | 'none';
export type { Browser, Page };

/** For what a page will show: a busy machine takes its time. */
export const LONGEST_WAIT = 90_000;

interface Screen {
  role?: Role;
  dark?: boolean;
  width?: number;
  height?: number;
  /** Told of what goes wrong in the page: uncaught errors, and what it writes with `console.error`. */
  onError?: (text: string) => void;
}

/** A phone of its own, in which the person is signed in and the app at this address isn't open yet. */
export async function newPhone(browser: Browser, url: string, screen: Screen = {}): Promise<Page> {
  const { role = 'none', dark = false, width = 390, height = 844, onError } = screen;
  const stored = Object.entries({ ...storedBefore(role), theme: dark ? 'dark' : 'light' });
  const localStorage = stored.map(([key, value]) => ({ name: `app.${key}`, value: JSON.stringify(value) }));
  const context = await browser.newContext({
    viewport: { width, height },
    deviceScaleFactor: 2,
    isMobile: true,
    hasTouch: true,
    locale: 'zh-CN',
    timezoneId: 'Asia/Shanghai',
    colorScheme: dark ? 'dark' : 'light',
    storageState: { cookies: [], origins: [{ origin: new URL(url).origin, localStorage }] },
  });
  context.setDefaultTimeout(LONGEST_WAIT);
  const page = await context.newPage();
  page.on('pageerror', (error) => onError?.(error.stack ?? error.message));
  page.on('console', (message) => {
    if (message.type() === 'error') onError?.(message.text());
  });
  return page;
}

export async function openPage(browser: Browser, url: string, screen?: Screen): Promise<Page> {
  const page = await newPhone(browser, url, screen);
  await page.goto(url);
  await page.locator('.entry').first().waitFor({ state: 'attached' });
  await page.locator('[data-launch-cover]').waitFor({ state: 'detached' });
  await standStill(page);
  return page;
}

/** Waits until nothing slides or fades any more, and touches count. What turns for ever, as a spinner, isn't waited for. */
export async function standStill(page: Page): Promise<void> {
  await page.waitForFunction(
    () =>
      !document.querySelector('.entry:is([data-leaving], :not([data-settled]))') &&
      document
        .getAnimations()
        .every(({ playState, effect }) => playState === 'finished' || effect?.getComputedTiming().endTime === Infinity),
  );
}

/** Waits until the screen has stood still for a moment; something that never rests is waited for 8 seconds. */
export async function settle(page: Page, quietFor = 400): Promise<void> {
  await page.evaluate(
    (quiet) =>
      new Promise<void>((done) => {
        let timer = setTimeout(done, quiet);
        setTimeout(done, 8000);
        new MutationObserver(() => {
          clearTimeout(timer);
          timer = setTimeout(done, quiet);
        }).observe(document, { subtree: true, childList: true, characterData: true });
      }),
    quietFor,
  );
}

/** What the app finds in its storage when it starts as this person; a guest has only agreed to the terms. */
function storedBefore(role: Role): Record<string, unknown> {
  if (role === 'none') return {};
  if (role === 'guest') return { agreeLicense: true };
  return seedSession(createService(), role);
}
