import { afterAll, afterEach, beforeAll, expect, inject } from 'vitest';
import { type Browser, LONGEST_WAIT, openPage, type Page, type Role } from '../scripts/browser.ts';
import { launchBrowser } from '../scripts/launchBrowser.ts';
import { serveDev } from '../scripts/serve.ts';
import { startServer } from '../server/http/main.ts';

/** What takes touches: the page, sheet or dialog on top. Others may still be on their way out, with the same words. */
export const onTop = (page: Page) => page.locator('.entry:not([inert])');

/**
 * Gives a file of journeys a browser and a local service with data of its own.
 * An error that a screen reports fails the journey, unless it was expected: `app.errors.length = 0`.
 */
export function useApp(options: Parameters<typeof launchBrowser>[0] = {}) {
  let browser: Browser;
  let server: Awaited<ReturnType<typeof startServer>>;
  const errors: string[] = [];

  beforeAll(async () => {
    [browser, server] = await Promise.all([
      launchBrowser(options),
      startServer({ port: 0, distDir: inject('distDir') }),
    ]);
  });
  afterEach(async () => {
    const seen = errors.splice(0);
    await Promise.all(browser.contexts().map((context) => context.close()));
    expect(seen).toEqual([]);
  });
  afterAll(async () => {
    await browser?.close();
    await server?.close();
  });

  return {
    errors,
    get server() {
      return server;
    },
    /** A computer's browser, on a page of the web site: sharp enough for a camera that looks at it. */
    async openSite(path: string): Promise<Page> {
      const viewport = { width: 1280, height: 720 };
      const context = await browser.newContext({ viewport, deviceScaleFactor: 1.5, locale: 'zh-CN' });
      context.setDefaultTimeout(LONGEST_WAIT);
      const page = await context.newPage();
      await page.goto(new URL(`/web/${path}`, server.url).href);
      return page;
    },
    open: (location = '/', role: Role = 'candidate'): Promise<Page> =>
      openPage(browser, new URL(location, server.url).href, { role, onError: (text) => errors.push(text) }),
  };
}

/** Opens pages of the app as it is while it is written: only there are the gallery and the code's own files. */
export function useAppInWriting() {
  let browser: Browser;
  let app: Awaited<ReturnType<typeof serveDev>>;
  beforeAll(async () => {
    [browser, app] = await Promise.all([launchBrowser(), serveDev(0, { live: false })]);
  });
  afterAll(async () => {
    await browser?.close();
    await app?.close();
  });
  return (location: string, screen: Parameters<typeof openPage>[2] = {}): Promise<Page> =>
    openPage(browser, app.url + location, { role: 'candidate', ...screen });
}
