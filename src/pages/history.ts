import { callHost, onHostCall, onPhone } from '../platform/host.ts';
import { navigator } from './navigator.ts';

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
  navigator.watch(() => {
    const { location } = navigator;
    if (location !== window.location.pathname + window.location.search) {
      history.replaceState({ app: 'shown' }, '', location);
    }
  });
  addEventListener('popstate', (event) => {
    if (event.state?.app !== 'below') return;
    if (navigator.back()) history.pushState({ app: 'shown' }, '', navigator.location);
    else history.back();
  });
}
