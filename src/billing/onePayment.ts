import { ResponseError } from '../net/index.ts';
import { type Entry, navigator } from '../pages/navigator.ts';
import { valueCell } from '../state/index.ts';
import { CANCELLED } from './paymentResults.ts';

/** Somebody is paying, on this page. */
const payer = valueCell<{ page?: Entry; isWindowOpen?: boolean } | null>(null);

export const isPaying = (): boolean => payer.read() !== null;

/** Before that nobody can have paid on this phone. */
export const hasWindowOpened = (): boolean => payer.read()?.isWindowOpen === true;

/** One payment at a time, whatever it is for: a second window would take the money twice. */
export async function onePayment<T>(pay: () => Promise<T>): Promise<T> {
  if (isPaying()) throw new ResponseError(0, '支付处理中，请稍候');
  const { holder } = payer;
  holder.setState({ page: navigator.top });
  return pay().finally(() => holder.setState(null));
}

/** Asked before the payment's window opens: whoever has gone on to another page doesn't want it any more. */
export function checkPayer(): void {
  const page = payer.read()?.page;
  if (page && !navigator.isInSight(page)) throw new ResponseError(0, CANCELLED.message);
  payer.holder.updateState((paying) => paying && { page, isWindowOpen: true });
}
