import { onPhone, standIn } from './host.ts';

/** Plays the phone's own channels in a browser. */
export function standInHost(): void {
  if (onPhone()) return;
  standIn('tvrchan/launch', { getBottomAvoidPx: () => 24 * devicePixelRatio });
  standIn('tovarune_app/channel', { getAppChannelName: () => 'web', getAppChannelValue: () => 'web' });
}
