/** Scrolls in a given time, however far it is: the browser's own smooth scrolling takes longer for a long way. */
export function scrollWithin(milliseconds: number, frame: HTMLElement, top: number): void {
  const from = frame.scrollTop;
  const start = performance.now();
  const move = () => {
    const time = Math.min((performance.now() - start) / milliseconds, 1);
    frame.scrollTop = from + (top - from) * time * time * (3 - 2 * time);
    if (time < 1) requestAnimationFrame(move);
  };
  move();
}
