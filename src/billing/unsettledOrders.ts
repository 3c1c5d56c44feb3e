import { isEmployerUser, loginUserProvider } from '../net/index.ts';
import { AppStorage } from '../platform/AppStorage.ts';
import type { PurchaseKind } from './types.ts';

export interface UnsettledOrder {
  orderNumber: string;
  /** Null when only the shop knew of it. */
  kind: PurchaseKind | null;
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

const write = (notes: Note[]) => void AppStorage.setString(KEY, JSON.stringify(notes));
const present = () => loginUserProvider.read().user?.id ?? null;

/**
 * Orders whose end the buyer hasn't heard of. They outlive the app: a phone that is short of memory closes it while
 * somebody pays in another. They stay the buyer's when somebody else has the phone meanwhile.
 */
export const unsettledOrders = {
  /** Those of the candidate who is signed in. */
  all: (): UnsettledOrder[] => (isEmployerUser() ? [] : readAll().filter(({ user }) => user === present())),
  keep(order: UnsettledOrder): void {
    unsettledOrders.forget(order.orderNumber);
    write([...readAll(), { ...order, user: present() }]);
  },
  noteTaken: (number: string): void =>
    write(readAll().map((note) => (note.orderNumber === number ? { ...note, isTaken: true } : note))),
  /** False when it was forgotten already. */
  forget(number: string): boolean {
    const notes = readAll();
    const others = notes.filter(({ orderNumber }) => orderNumber !== number);
    write(others);
    return others.length < notes.length;
  },
};
