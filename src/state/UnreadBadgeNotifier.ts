import { keptHolder } from './providers.ts';
import { StateHolder } from './StateHolder.ts';

/** How many unread messages the employer has. */
class UnreadBadgeNotifier extends StateHolder<number> {
  setCount = (total: number): void => this.setState(total);
}

export const unreadBadgeProvider = keptHolder((ref) => new UnreadBadgeNotifier(ref, 0));
