import { spawn } from 'node:child_process';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { findBrowser } from './prepare.mjs';
import { serveDev } from './serve.ts';

const { url } = await serveDev(Number(process.env.PORT || 8080)).catch((failure: Error) => {
  console.error(`${failure.message}. Another port can be set: PORT=9000 npm start`);
  process.exit(1);
});
console.log(`\n  岚岫通  ${url}\n`);

const hasDisplay = process.platform !== 'linux' || process.env.DISPLAY || process.env.WAYLAND_DISPLAY;
const browser = hasDisplay && !process.env.CI && findBrowser({ withWindows: true });
if (browser) {
  // A profile of its own: in a window that a running browser opens, the size would be ignored.
  const profile = join(tmpdir(), 'lanxiutong-browser');
  spawn(browser, [`--app=${url}`, '--window-size=390,844', `--user-data-dir=${profile}`, '--no-first-run'], {
    stdio: 'ignore',
    detached: true,
  })
    .on('error', () => {})
    .unref();
}
