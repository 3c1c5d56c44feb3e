import { keptHolder, StateHolder } from '../../state/index.ts';

/** How many unread messages the employer has. */
class UnreadBadgeNotifier extends StateHolder<number> {
  setCount = (total: number): void => this.setState(total);
}

export const unreadBadgeProvider = keptHolder((ref) => new UnreadBadgeNotifier(ref, 0));
