// npm run shot -- /job/detail --role employer --dark --tap 投递 --type '姓名=李雷' --out /tmp/detail.png
import { parseArgs } from 'node:util';
import { openPage, type Page, type Role, settle } from './browser.ts';
import { launchBrowser } from './launchBrowser.ts';
import { serveDev } from './serve.ts';

/**
 * `values` groups what was given by option; only `tokens` keeps the order between different
 * options.
 */
const {
  values: options,
  positionals,
  tokens,
} = parseArgs({
  allowPositionals: true,
  tokens: true,
  options: {
    role: { type: 'string', default: 'candidate' },
    dark: { type: 'boolean' },
    out: { type: 'string', default: 'shot.png' },
    width: { type: 'string', default: '390' },
    height: { type: 'string', default: '844' },
    wait: { type: 'string', multiple: true },
    tap: { type: 'string', multiple: true },
    type: { type: 'string', multiple: true },
  },
});

/**
 * With SHOT_URL an app that is already running is used, and nothing is started or closed.
 * Otherwise `live: false` keeps an edited file from reloading the page halfway.
 */
const service = process.env.SHOT_URL ? undefined : await serveDev(0, { live: false });
const browser = await launchBrowser();
try {
  const url = new URL(positionals[0] ?? '/', process.env.SHOT_URL ?? service?.url).href;
  const page = await openPage(browser, url, {
    role: options.role as Role,
    dark: options.dark,
    width: Number(options.width),
    height: Number(options.height),
    onError: (text) => console.error(`[page] ${text}`),
  });
  // A page that is opened for the first time is empty until its code has come.
  const written = page.locator('.entry').last().filter({ hasText: /\S/ });
  // A page without any text is photographed all the same, after ten seconds.
  await written.waitFor({ state: 'attached', timeout: 10_000 }).catch(() => {});
  await settle(page);
  // `--dark` has no value and is skipped; act ignores names such as `out`.
  for (const token of tokens) if (token.kind === 'option' && token.value) await act(page, token.name, token.value);
  await page.screenshot({ path: options.out });
  console.log(`${options.out}: ${decodeURI(page.url())}`);
} catch (failure) {
  console.error(failure instanceof Error ? failure.message : failure);
  process.exitCode = 1;
} finally {
  await browser.close();
  await service?.close();
}

/** Taps, typed texts and waits come in the order in which they were asked for. */
async function act(page: Page, name: string, value: string) {
  if (name === 'tap') {
    // A whole text or label wins: 投递 takes the button of that name before a longer text containing
    // it. Only if none is visible does a part of a text do.
    const exact = page.getByText(value, { exact: true }).or(page.getByLabel(value, { exact: true }));
    const target = (await exact.filter({ visible: true }).count()) > 0 ? exact : page.getByText(value);
    await target.filter({ visible: true }).last().tap({ timeout: 15_000 });
  } else if (name === 'type') {
    // Only the first equals sign separates: 'a=b=c' types 'b=c' into field a.
    const [label = '', ...text] = value.split('=');
    const field = page.getByLabel(label).or(page.getByPlaceholder(label));
    await field.filter({ visible: true }).last().fill(text.join('='), { timeout: 15_000 });
  } else if (name === 'wait') {
    await page.waitForTimeout(Number(value));
  } else return;
  // Lets the screen come to rest, so that the next step finds what this one brought.
  await settle(page);
}
