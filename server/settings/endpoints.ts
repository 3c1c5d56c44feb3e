export { analytics } from './analytics.ts';
export { feedback } from './feedback.ts';
export { notices } from './notices.ts';
export { push } from './push.ts';
export { pushSettings } from './pushSettings.ts';
export { upgrades } from './upgrades.ts';
