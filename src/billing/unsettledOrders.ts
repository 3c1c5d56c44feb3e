import { loginUserProvider } from '../net/index.ts';
import { AppStorage } from '../platform/AppStorage.ts';
import { asJsonMap } from '../records/index.ts';

export interface UnsettledOrder {
  orderNumber: string;
  /** The provider said that it took the money. */
  isTaken: boolean;
}

const KEY = 'unsettledOrders';

function readAll(): Record<string, UnsettledOrder> {
  try {
    return { ...(asJsonMap(JSON.parse(AppStorage.getString(KEY) || '{}')) as Record<string, UnsettledOrder>) };
  } catch {
    return {};
  }
}

const keyOf = (item: string) => `${loginUserProvider.read().user?.id} ${item}`;

/**
 * Orders that may be paid though the service didn't say so, by the item they buy. They outlive the app: a phone that is
 * short of memory closes it while the person pays in another.
 */
export const unsettledOrders = {
  of: (item: string): UnsettledOrder | undefined => readAll()[keyOf(item)],
  keep(item: string, order: UnsettledOrder): void {
    void AppStorage.setString(KEY, JSON.stringify({ ...readAll(), [keyOf(item)]: order }));
  },
  forget(item: string): void {
    const { [keyOf(item)]: found, ...others } = readAll();
    if (found) void AppStorage.setString(KEY, JSON.stringify(others));
  },
};
