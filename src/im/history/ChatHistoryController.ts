import { daysPage, ifLoggedIn, listHolder, type OfDay, PagedList, paging } from '../../net/index.ts';
import { held, record } from '../../records/index.ts';
import { StateHolder } from '../../state/index.ts';
import { CandidateChatApi } from '../../subjects/chats/CandidateChatApi.ts';
import type { ChatHistoryItem } from '../../subjects/chats/historyRecords.ts';

class CandidateChatHistoryState extends record('CandidateChatHistoryState', {
  days: held<readonly OfDay<ChatHistoryItem>[]>([]),
  ...paging,
}) {}

/** The jobs that a candidate has talked about, by day. */
class ChatHistoryController extends StateHolder<CandidateChatHistoryState> {
  readonly pages = new PagedList<CandidateChatHistoryState, 'days'>(
    this,
    'days',
    ifLoggedIn(async (page) => daysPage((await CandidateChatApi.getChatHistoryByDate(page)).data, page)),
  );
}

export const chatHistoryProvider = listHolder(
  (ref) => new ChatHistoryController(ref, new CandidateChatHistoryState()),
  { keptFor: 120_000 },
);
