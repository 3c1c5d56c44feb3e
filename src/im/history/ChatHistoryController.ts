import { isLoggedIn, listPage, PagedList, paging } from '../../net/index.ts';
import { list, record } from '../../records/index.ts';
import { pageHolder, StateHolder } from '../../state/index.ts';
import { CandidateChatApi } from '../../subjects/chats/CandidateChatApi.ts';
import { ChatHistoryDay } from '../../subjects/chats/historyRecords.ts';

export class CandidateChatHistoryState extends record('CandidateChatHistoryState', {
  days: list(ChatHistoryDay).or([]),
  ...paging,
}) {}

/** The jobs that a candidate has talked about, by day. */
export class ChatHistoryController extends StateHolder<CandidateChatHistoryState> {
  private readonly list = new PagedList<CandidateChatHistoryState, 'days'>(this, 'days', async (page) => {
    if (!isLoggedIn()) return { items: [], next: null };
    const { data } = await CandidateChatApi.getChatHistoryByDate(page);
    return listPage(data?.list, page, data?.page_size);
  });
  refresh = this.list.refresh;
  loadMore = this.list.loadMore;
}

/** How long the list is kept for somebody who comes back. */
const KEPT_FOR = 120_000;

export const chatHistoryProvider = pageHolder(
  (ref) => {
    ref.holdFor(KEPT_FOR);
    return new ChatHistoryController(ref, new CandidateChatHistoryState());
  },
  (holder) => holder.refresh(),
);
