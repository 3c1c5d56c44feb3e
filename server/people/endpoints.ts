export { accounts } from './accounts.ts';
export { captcha } from './captcha.ts';
export { defaultAvatars } from './defaultAvatars.ts';
export { signIn } from './signIn.ts';
export { webSignIn } from './webSignIn.ts';
