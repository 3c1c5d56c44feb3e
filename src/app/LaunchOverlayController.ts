import { valueCell } from '../state/index.ts';

/** So long the cover fades in index.html. */
export const COVER_FADE = 300;

const visible = valueCell(true, { ofDevice: true });

/** The launch cover is up from the very first frame and goes once. */
export const LaunchOverlayController = {
  visible,
  hide: (): void => visible.holder.setState(false),
};
