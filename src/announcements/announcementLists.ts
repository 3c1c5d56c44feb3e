import { listPage, PagedList, paging } from '../net/index.ts';
import { AnnouncementItem } from '../records/announcements.ts';
import { list, record } from '../records/index.ts';
import { AnnouncementFilterChangedEvent } from '../state/events.ts';
import { EventBus, family, pageHolder, type Ref, StateHolder } from '../state/index.ts';
import { mineCountersProvider } from '../subjects/account/MineCountersNotifier.ts';
import { rememberPull } from '../subjects/account/pullTimes.ts';
import { AnnouncementApi } from './AnnouncementApi.ts';
import { announcementFilterProvider } from './announcementFilter.ts';

export class AnnouncementListState extends record('AnnouncementListState', {
  items: list(AnnouncementItem).or([]),
  ...paging,
}) {}

/** Announcements that one search finds. */
export class AnnouncementListHolder extends StateHolder<AnnouncementListState> {
  constructor(
    ref: Ref,
    private readonly searchFor: (page: number) => object,
  ) {
    super(ref, new AnnouncementListState());
  }

  protected readonly pages = new PagedList<AnnouncementListState, 'items'>(this, 'items', async (page) => {
    const { data } = await AnnouncementApi.search(this.searchFor(page));
    return listPage(data?.list, page, data?.page_size);
  });
  refresh = (): Promise<boolean> => this.pages.refresh();
  loadMore = this.pages.loadMore;
}

/** What the service calls a kind, and when the candidate last looked at it. */
const kinds = {
  1: { type: 1, pullTime: 'doctorPullGonggaoTime' },
  2: { type: '2,3,4,5,6', pullTime: 'doctorPullGongshiTime' },
} as const;
export type AnnouncementKind = keyof typeof kinds;

/** Announcements that look for people, or notices to those who applied; follows the filter. */
export class AnnouncementKindList extends AnnouncementListHolder {
  constructor(
    ref: Ref,
    private readonly kind: AnnouncementKind,
  ) {
    const { type } = kinds[kind];
    super(ref, (page) => ({ ...announcementFilterProvider.read().toJson(), page, type }));
    ref.onDispose(EventBus.on(AnnouncementFilterChangedEvent, () => void this.lookedAt(this.pages.restart())));
  }

  override refresh = (): Promise<boolean> => this.lookedAt(this.pages.refresh());

  private async lookedAt(loading: Promise<boolean>): Promise<boolean> {
    const loaded = await loading;
    if (loaded) {
      rememberPull(kinds[this.kind].pullTime);
      void mineCountersProvider.holder.refresh();
    }
    return loaded;
  }
}

const listProvider = <H extends AnnouncementListHolder>(create: (ref: Ref) => H) =>
  pageHolder<AnnouncementListState, H>(create, (holder) => holder.refresh());

export const announcementKindProvider = family((kind: AnnouncementKind) =>
  listProvider((ref) => new AnnouncementKindList(ref, kind)),
);

/** The three that stand above the lists, and all of them on their own page. */
export const recommendedAnnouncementsProvider = listProvider(
  (ref) => new AnnouncementListHolder(ref, () => ({ page: 1, page_size: 3, rmd: 1, type: 0 })),
);
export const hotAnnouncementsProvider = listProvider(
  (ref) => new AnnouncementListHolder(ref, () => ({ page: 1, type: 1, rmd: 1 })),
);

/** All that one institution has published. */
export const publisherAnnouncementsProvider = family((origin: string) =>
  listProvider((ref) => new AnnouncementListHolder(ref, (page) => ({ page, origin }))),
);
