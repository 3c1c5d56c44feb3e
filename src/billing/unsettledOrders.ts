import { loginUserProvider } from '../net/index.ts';
import { AppStorage } from '../platform/AppStorage.ts';
import type { PurchaseKind } from './types.ts';

export interface UnsettledOrder {
  orderNumber: string;
  kind: PurchaseKind;
  /** What it buys, as `Purchase` names it. */
  item: string;
  /** When the person was about to pay. */
  at: number;
  /** The provider said that it took the money. */
  isTaken: boolean;
}

interface Note extends UnsettledOrder {
  user: number | null;
}

const KEY = 'unsettledOrders';

function readAll(): Note[] {
  try {
    const notes = JSON.parse(AppStorage.getString(KEY));
    return Array.isArray(notes) ? notes : [];
  } catch {
    return [];
  }
}

const without = (orderNumber: string) => readAll().filter((note) => note.orderNumber !== orderNumber);
const write = (notes: Note[]) => void AppStorage.setString(KEY, JSON.stringify(notes));
const present = () => loginUserProvider.read().user?.id ?? null;

/**
 * Orders whose end the person hasn't heard of. They outlive the app: a phone that is short of memory closes it while
 * somebody pays in another.
 */
export const unsettledOrders = {
  /** Those of the person who is signed in. */
  all: (): UnsettledOrder[] => readAll().filter(({ user }) => user === present()),
  /** It stays that of whoever ordered, also when somebody else has the phone by the time it is paid. */
  keep(order: UnsettledOrder): void {
    const known = readAll().find(({ orderNumber }) => orderNumber === order.orderNumber);
    write([...without(order.orderNumber), { ...order, user: known ? known.user : present() }]);
  },
  forget: (orderNumber: string): void => write(without(orderNumber)),
};
