import { callHost, onPhone, standIn } from './host.ts';

/** `tick`: one row of a wheel has passed. `tap`: something was let go or took hold. `pulse`: a choice was taken. */
type Feel = 'tick' | 'tap' | 'pulse';

/** What a finger feels; a phone that can't do it stays still. */
export function haptic(feel: Feel): void {
  callHost('haptics', feel).catch(() => {});
}

/** A browser refuses with a warning as long as nobody has touched the page. */
const vibrate = (milliseconds: number) => () =>
  navigator.userActivation?.hasBeenActive && navigator.vibrate?.(milliseconds);

if (!onPhone()) standIn('haptics', { tick: vibrate(3), tap: vibrate(8), pulse: vibrate(20) });
