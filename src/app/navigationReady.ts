import { navigator } from '../pages/index.ts';

const SETTLED = 300;

let markReady: () => void = () => {};
/** The start decision has navigated and no page has moved since: now something may open over the first screen. */
export const navigationReady = new Promise<void>((ready) => {
  markReady = ready;
});

let decided = false;

export function startHasNavigated(): void {
  if (decided) return;
  decided = true;
  let timer = setTimeout(markReady, SETTLED);
  const cancel = navigator.watch(() => {
    clearTimeout(timer);
    timer = setTimeout(markReady, SETTLED);
  });
  void navigationReady.then(cancel);
}
