import { callHost, onHostCall, onPhone } from '../platform/host.ts';
import { deepEqual } from '../records/index.ts';
import { navigator } from './navigator.ts';

/** What the browser can keep for a reload: plain data, no records or functions. */
function lasting(extra: unknown): unknown {
  const text = JSON.stringify(extra);
  return text && deepEqual(JSON.parse(text), extra) ? extra : undefined;
}

/** After a reload: what the page of this address was given when it was opened. */
export const extraBeforeReload = (): unknown => history.state?.extra;

/**
 * The browser's back button does what the phone's back key does. Behind the shown address always lies one more entry
 * of ours: going back lands there, the topmost page closes, and the entry is laid anew.
 */
export function followBackButton(): void {
  if (onPhone()) {
    onHostCall('system', 'back', () => {
      if (!navigator.back()) callHost('system', 'moveToBack').catch(() => {});
    });
    return;
  }
  if (history.state?.app !== 'shown') {
    history.replaceState({ app: 'below' }, '');
    history.pushState({ app: 'shown' }, '');
  }
  let shown: { location?: string; extra?: unknown } = {};
  const show = () => {
    const { location, extra } = navigator.address;
    if (location === shown.location && extra === shown.extra) return;
    shown = { location, extra };
    history.replaceState({ app: 'shown', extra: lasting(extra) }, '', location);
  };
  show();
  navigator.watch(show);
  addEventListener('popstate', (event) => {
    if (event.state?.app !== 'below') return;
    history.pushState({ app: 'shown', extra: lasting(shown.extra) }, '', shown.location);
    if (!navigator.back()) history.go(-2);
  });
}
