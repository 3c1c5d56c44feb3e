import { type Browser, chromium } from 'playwright-core';
import { findBrowser } from './prepare.mjs';

/** With a film the camera sees it, in place of the engine's moving test picture: JPEG pictures, one after the other. */
export function launchBrowser({ film }: { film?: string } = {}): Promise<Browser> {
  const executablePath = findBrowser();
  if (!executablePath) throw new Error('No browser found: install Chromium or Chrome, or set CHROMIUM to its path.');
  // Chromium refuses to run as root inside its own sandbox.
  const chromiumSandbox = process.getuid?.() !== 0;
  // Nobody is there to allow the use of a camera.
  const args = ['--use-fake-device-for-media-stream', '--use-fake-ui-for-media-stream'];
  if (film) args.push(`--use-file-for-fake-video-capture=${film}`);
  return chromium.launch({ executablePath, chromiumSandbox, args });
}
