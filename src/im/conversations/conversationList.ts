import type { ImConversation } from '../records.ts';

/** How many conversations of people one answer holds at most; the service's own notices don't count. */
const PAGE_SIZE = 50;
const SYSTEM = 3;

type Conversations = readonly ImConversation[];

/** The service itself speaks. */
export const isSystemConversation = ({ conv_type }: ImConversation): boolean => conv_type === SYSTEM;

const countUserConversations = (list: Conversations): number => list.filter((one) => !isSystemConversation(one)).length;

/** A shorter page was the last. */
export const isFullPage = (page: Conversations): boolean => countUserConversations(page) >= PAGE_SIZE;

const compareText = (a: string, b: string): number => (a < b ? -1 : a > b ? 1 : 0);
const compareAge = (a: ImConversation, b: ImConversation): number =>
  compareText(a.last_msg.msg_at, b.last_msg.msg_at) || compareText(a.conv_id, b.conv_id);

const talksByAge = (list: Conversations) =>
  list.filter((one) => !isSystemConversation(one) && one.last_msg.msg_at !== '').sort(compareAge);

/** Where the list goes on further back. */
export function oldestConversationCursor(list: Conversations): { before: string; beforeConvId: string } | null {
  const [oldest] = talksByAge(list);
  return oldest ? { before: oldest.last_msg.msg_at, beforeConvId: oldest.conv_id } : null;
}

/** Newest first; a conversation that comes again takes the place of its older record. */
export function mergeConversations(current: Conversations, page: Conversations): Conversations {
  const byId = new Map([...current, ...page].map((one) => [one.conv_id, one]));
  return [...byId.values()].sort((a, b) => compareText(b.updated_at, a.updated_at));
}

/** The newest page says all about its own span of time; what was loaded from further back stays below it. */
export function renewConversations(current: Conversations, newest: Conversations): Conversations {
  const [oldest] = talksByAge(newest);
  if (!oldest || !isFullPage(newest)) return newest;
  const known = new Set(newest.map(({ conv_id }) => conv_id));
  return [
    ...newest,
    ...talksByAge(current)
      .reverse()
      .filter((one) => !known.has(one.conv_id) && compareAge(one, oldest) < 0),
  ];
}
