import { hostCalls, onPhone, standIn } from './host.ts';

const PUSH = 'tvrchan/push';

/** Like a phone's push service, it names the phone a moment after it was asked to start. */
function startPush(): string {
  const brand = 'web';
  setTimeout(() => hostCalls(PUSH, 'onPushToken', JSON.stringify({ brand, token: crypto.randomUUID() })), 200);
  return JSON.stringify({ brand });
}

/** Plays the phone's own channels in a browser. The gallery page lets them refuse and fail. */
export function standInHost(): void {
  if (onPhone()) return;
  // "/login?channel=huawei" is the app as that shop delivers it.
  const channel = new URLSearchParams(location.search).get('channel') ?? 'web';
  standIn('tvrchan/launch', { getBottomAvoidPx: () => 24 * devicePixelRatio });
  standIn('tovarune_app/channel', {
    getAppChannelName: () => channel,
    getAppChannelValue: () => channel,
    installApk: (args) => console.log(`[host] installs ${(args as { path: string }).path}`),
  });
  standIn(PUSH, { init: startPush });
  standIn('tvrchan/umeng', { init: () => null, setPageCollectionModeAuto: () => null });
  standIn('tvrchan/upgrade', { checkUpdate: () => ({}), promptUpdate: () => ({}) });
}
