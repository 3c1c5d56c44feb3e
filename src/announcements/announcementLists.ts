import { listHolder, listPage, PagedList, paging, plainList } from '../net/index.ts';
import { AnnouncementItem } from '../records/announcements.ts';
import { list, record } from '../records/index.ts';
import { AnnouncementFilterChangedEvent } from '../state/events.ts';
import { EventBus, family, type Ref, StateHolder } from '../state/index.ts';
import { mineCountersProvider } from '../subjects/account/MineCountersNotifier.ts';
import { rememberPull } from '../subjects/account/pullTimes.ts';
import { AnnouncementApi } from './AnnouncementApi.ts';
import { announcementFilterProvider } from './announcementFilter.ts';

/** What the service calls a kind, and when the candidate last looked at it. */
const kinds = {
  1: { type: 1, pullTime: 'doctorPullGonggaoTime' },
  2: { type: '2,3,4,5,6', pullTime: 'doctorPullGongshiTime' },
} as const;
export type AnnouncementKind = keyof typeof kinds;

class AnnouncementListState extends record('AnnouncementListState', {
  items: list(AnnouncementItem).or([]),
  ...paging,
}) {}

/** Announcements that look for people, or notices to those who applied; follows the filter. */
class AnnouncementKindList extends StateHolder<AnnouncementListState> {
  constructor(
    ref: Ref,
    private readonly kind: AnnouncementKind,
  ) {
    super(ref, new AnnouncementListState());
    ref.onDispose(EventBus.on(AnnouncementFilterChangedEvent, () => void this.pages.restart()));
  }

  readonly pages = new PagedList<AnnouncementListState, 'items'>(this, 'items', async (page) => {
    const { type, pullTime } = kinds[this.kind];
    const { data } = await AnnouncementApi.search({ ...announcementFilterProvider.read().toJson(), page, type });
    if (page === 1) {
      rememberPull(pullTime);
      void mineCountersProvider.holder.refresh();
    }
    return listPage(data, page);
  });
}

export const announcementKindProvider = family((kind: AnnouncementKind) =>
  listHolder((ref) => new AnnouncementKindList(ref, kind)),
);

const found = (searchFor: (page: number) => object) =>
  plainList(async (page) => listPage((await AnnouncementApi.search(searchFor(page))).data, page));

/** The three that stand above the lists, and all of them on their own page. */
export const recommendedAnnouncementsProvider = found(() => ({ page: 1, page_size: 3, rmd: 1, type: 0 }));
export const hotAnnouncementsProvider = found(() => ({ page: 1, type: 1, rmd: 1 }));

/** All that one institution has published. */
export const publisherAnnouncementsProvider = family((origin: string) => found((page) => ({ page, origin })));
