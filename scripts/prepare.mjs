// Runs before anything is installed, so it uses nothing but Node.js itself.
import { spawnSync } from 'node:child_process';
import { existsSync, readFileSync } from 'node:fs';
import { delimiter, join } from 'node:path';

const [major, minor] = process.versions.node.split('.').map(Number);
if (major < 20 || (major === 20 && minor < 19)) {
  stop(`Node.js 20.19 or newer is needed, and this is ${process.versions.node}.`);
}

process.chdir(join(import.meta.dirname, '..'));

/** Installs the packages when they are missing or are not the ones that the lock file names. */
export function installPackages() {
  if (packagesAreCurrent()) return;
  console.log('Installing packages…');
  const command = existsSync('node_modules') ? 'install' : 'ci';
  const { status } = spawnSync('npm', [command, '--include=dev', '--no-progress', '--prefer-offline'], {
    stdio: 'inherit',
    shell: process.platform === 'win32',
  });
  if (status !== 0) stop(`The packages could not be installed (npm ${command} failed).`);
}

function packagesAreCurrent() {
  if (!existsSync('node_modules/.package-lock.json')) return false;
  const installed = readPackages('node_modules/.package-lock.json');
  const wanted = Object.entries(readPackages('package-lock.json'));
  return wanted.every(([path, { version, optional }]) => !path || optional || installed[path]?.version === version);
}

/** @returns {Record<string, { version?: string, optional?: boolean }>} */
function readPackages(lockFile) {
  return JSON.parse(readFileSync(lockFile, 'utf8')).packages;
}

/** The same engine without windows: the journeys take half the time in it. */
const SHELL = 'chromium-headless-shell';
const browserNames = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome'];
const browserPlaces = [
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  '/Applications/Chromium.app/Contents/MacOS/Chromium',
  'C:\\Program Files\\Google\\Chrome\\Application\\chrome.exe',
];

/** @returns {string | undefined} the path of a Chromium or Chrome: the setting CHROMIUM, else the first one found */
export function findBrowser({ withWindows = false } = {}) {
  if (process.env.CHROMIUM) return process.env.CHROMIUM;
  const folders = (process.env.PATH ?? '').split(delimiter);
  const names = withWindows ? browserNames : [SHELL, ...browserNames];
  return [...names.flatMap((name) => folders.map((folder) => join(folder, name))), ...browserPlaces].find(existsSync);
}

/** Finds a browser, or installs Debian's where that is possible; stops with a line that says what to do otherwise. */
export function requireBrowser() {
  const canInstall = process.getuid?.() === 0 && succeeds('apt-get', '--version');
  const missing = [];
  if (!findBrowser()) missing.push(SHELL);
  if (canInstall && !hasChineseFont()) missing.push('fonts-noto-cjk');
  if (canInstall && missing.length > 0) {
    console.log(`Installing ${missing.join(' and ')}…`);
    const env = { ...process.env, DEBIAN_FRONTEND: 'noninteractive' };
    spawnSync('apt-get', ['update', '-qq'], { stdio: 'inherit', env });
    spawnSync('apt-get', ['install', '-y', '-qq', '--no-install-recommends', ...missing], { stdio: 'inherit', env });
  }
  const browser = findBrowser();
  if (!browser || !succeeds(browser, '--version')) {
    stop('No browser found: install Chromium or Chrome, or set CHROMIUM to the path of one, and run this again.');
  }
  return browser;
}

function hasChineseFont() {
  return Boolean(spawnSync('fc-list', [':lang=zh', 'family'], { encoding: 'utf8' }).stdout?.trim());
}

function succeeds(command, ...args) {
  return spawnSync(command, args, { stdio: 'ignore' }).status === 0;
}

/** @returns {never} */
function stop(reason) {
  console.error(reason);
  process.exit(1);
}
