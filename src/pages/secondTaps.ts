/** Shorter than anything takes to open: whatever the person means to tap there counts. */
const QUICK = 250;
const NEAR = 20;

const buttonOf = (target: EventTarget | null) =>
  ((target as Element | null)?.closest?.('button, a, label') ?? target) as Node | null;

/**
 * The second tap of a double tap was meant for what the first one met. When that is gone from its place, or says
 * something else by now, what has come there since, as the next entry of a list that closes up, doesn't hear of it.
 */
export function ignoreSecondTaps(): void {
  let first = { pressed: null as Node | null, text: '', time: Number.NEGATIVE_INFINITY, x: 0, y: 0 };
  // Not when the finger comes down: on a busy phone it does so a second time before the first click is heard.
  const clicked = (event: MouseEvent) => {
    const { target, timeStamp, clientX, clientY, detail } = event;
    // From a keyboard, or from the app itself.
    if (detail === 0) return;
    const { pressed, time, x, y } = first;
    const isSecond = timeStamp - time < QUICK && Math.hypot(clientX - x, clientY - y) < NEAR;
    const button = buttonOf(target);
    const text = button?.textContent ?? '';
    const isThere = () =>
      button === pressed ? text === first.text : buttonOf(document.elementFromPoint(x, y)) === pressed;
    if (!isSecond || isThere()) {
      first = { pressed: button, text, time: timeStamp, x: clientX, y: clientY };
    } else {
      event.preventDefault();
      event.stopPropagation();
    }
  };
  addEventListener('click', clicked, true);
}
