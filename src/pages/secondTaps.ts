/** Shorter than anything takes to open: whatever the person means to tap there counts. */
const QUICK = 250;
const NEAR = 20;

const buttonOf = (target: EventTarget | null) => (target as Element | null)?.closest?.('button, a, label') ?? target;

/**
 * The second tap of a double tap was meant for what the first one met. When that is gone from its place, what has come
 * there since, as the next entry of a list that closes up, doesn't hear of it.
 */
export function ignoreSecondTaps(): void {
  let first = { pressed: null as EventTarget | null, time: Number.NEGATIVE_INFINITY, x: 0, y: 0 };
  let isMeant = true;
  const touched = ({ target, timeStamp, clientX, clientY }: PointerEvent) => {
    const { pressed, time, x, y } = first;
    const isSecond = timeStamp - time < QUICK && Math.hypot(clientX - x, clientY - y) < NEAR;
    isMeant = !isSecond || [target, document.elementFromPoint(x, y)].map(buttonOf).includes(pressed);
  };
  const clicked = (event: MouseEvent) => {
    // From a keyboard, or from the app itself.
    if (event.detail === 0) return;
    if (isMeant) {
      first = { pressed: buttonOf(event.target), time: event.timeStamp, x: event.clientX, y: event.clientY };
    } else {
      event.preventDefault();
      event.stopPropagation();
    }
  };
  addEventListener('pointerdown', touched, true);
  addEventListener('click', clicked, true);
}
