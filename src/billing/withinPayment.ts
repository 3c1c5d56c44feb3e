import { onLifecycle } from '../platform/lifecycle.ts';

const LONGEST_PAYMENT = 180_000;
/** Whoever came back from the other app has paid or not: its answer comes at once or never. */
const ANSWER_AFTER_RETURN = 5000;

/** The answer of whoever takes the money. It may never come: then null, soon after the person is back in the app. */
export async function withinPayment<T>(answer: Promise<T>): Promise<T | null> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let giveUp = () => {};
  const over = new Promise<null>((resolve) => {
    giveUp = () => resolve(null);
  });
  const wait = (limit: number) => {
    clearTimeout(timer);
    timer = setTimeout(giveUp, limit);
  };
  wait(LONGEST_PAYMENT);
  const stop = onLifecycle((state) => wait(state === 'resumed' ? ANSWER_AFTER_RETURN : LONGEST_PAYMENT));
  try {
    return await Promise.race([answer, over]);
  } finally {
    clearTimeout(timer);
    stop();
  }
}
