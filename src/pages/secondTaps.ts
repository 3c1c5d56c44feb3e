/** Shorter than anything takes to open: whatever the person means to tap there counts. */
const QUICK = 250;
const NEAR = 20;

const pressedBy = ({ target }: Event) => (target as Element).closest?.('button, a, label') ?? target;

/**
 * The second tap of a double tap was meant for what the first one met. What has come to the same place since, as the next
 * entry of a list that closes up, doesn't hear of it.
 */
export function ignoreSecondTaps(): void {
  let last = { pressed: null as EventTarget | null, time: Number.NEGATIVE_INFINITY, x: 0, y: 0 };
  let isMeant = true;
  const touched = (event: PointerEvent) => {
    const isSecond =
      event.timeStamp - last.time < QUICK && Math.hypot(event.clientX - last.x, event.clientY - last.y) < NEAR;
    isMeant = !isSecond || pressedBy(event) === last.pressed;
  };
  const clicked = (event: MouseEvent) => {
    // From a keyboard, or from the app itself.
    if (event.detail === 0) return;
    const pressed = isMeant ? pressedBy(event) : last.pressed;
    last = { pressed, time: event.timeStamp, x: event.clientX, y: event.clientY };
    if (isMeant) return;
    event.preventDefault();
    event.stopPropagation();
  };
  addEventListener('pointerdown', touched, true);
  addEventListener('click', clicked, true);
}
