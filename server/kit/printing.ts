/*
 * Turns HTML into JPEG pictures or a PDF through one browser that concurrent calls share. Each
 * call gets a context of its own, which is closed whether the drawing succeeds or fails. A count
 * of running calls decides when the idle timer starts, and a failed call drops the browser and
 * answers 503.
 */
import type { Browser, Page } from 'playwright-core';
import { refuse } from '../http/endpoints.ts';

const IDLE = 5000;
/** A4 at 96 dots per inch. */
const SHEET = { width: 794, height: 1123 };

let browser: Promise<Browser> | undefined;
let running = 0;
let idle: NodeJS.Timeout | undefined;

async function launch(): Promise<Browser> {
  const { launchBrowser } = await import('../../scripts/launchBrowser.ts');
  return launchBrowser();
}

function leave(): void {
  const leaving = browser;
  // Cleared before closing, so a call that comes meanwhile launches a new browser instead of
  // joining the one that is going.
  browser = undefined;
  leaving?.then((open) => open.close()).catch(() => {});
}

/** A browser draws the documents. It comes with the first and leaves when there is nothing more to draw. */
async function draw<T>(html: string, run: (page: Page) => Promise<T>): Promise<T> {
  clearTimeout(idle);
  running++;
  try {
    // The promise is stored, not the browser, so calls that arrive during the launch wait for the
    // same one.
    browser ??= launch();
    const context = await (await browser).newContext({ viewport: SHEET, deviceScaleFactor: 1.5 });
    try {
      const page = await context.newPage();
      await page.setContent(html);
      return await run(page);
    } finally {
      await context.close();
    }
  } catch (failure) {
    console.error('a document was not drawn', failure);
    // A failed launch would otherwise stay stored as a rejected promise and fail each later call
    // too.
    leave();
    throw refuse(503, '简历生成失败，请稍后重试');
  } finally {
    running--;
    if (running === 0) idle = setTimeout(leave, IDLE);
  }
}

/** JPEG pictures of the document's ".page" elements. */
export const drawPages = (html: string): Promise<Buffer[]> =>
  draw(html, async (page) => {
    const pictures: Buffer[] = [];
    for (const sheet of await page.locator('.page').all())
      pictures.push(await sheet.screenshot({ type: 'jpeg', quality: 82 }));
    return pictures;
  });

export const drawPdf = (html: string): Promise<Buffer> =>
  draw(html, (page) => page.pdf({ printBackground: true, preferCSSPageSize: true }));
