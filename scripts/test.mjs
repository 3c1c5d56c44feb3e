import { installPackages, requireBrowser } from './prepare.mjs';

installPackages();
process.env.CHROMIUM = requireBrowser();
const { register } = await import('tsx/esm/api');
register();
await import('./run-tests.ts');
