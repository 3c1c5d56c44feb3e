import { ifLoggedIn, PagedList, paging } from '../../net/index.ts';
import { held, list, record } from '../../records/index.ts';
import { FavouriteResumesChangedEvent, ResumeUnlockedEvent, ResumeViewedEvent } from '../../state/events.ts';
import { asyncValue, EventBus, pageHolder, type Ref, StateHolder } from '../../state/index.ts';
import { EmployerResumeApi } from '../talent/EmployerResumeApi.ts';
import { ApplicationApi } from './ApplicationApi.ts';
import { ResumeCollectApi } from './ResumeCollectApi.ts';
import {
  ApplicationDateGroup,
  ApplicationQuery,
  DownloadedResumeGroup,
  DownloadedResumeQuery,
  FavouriteResumeGroup,
} from './records.ts';

interface DaysReply<D> {
  readonly data: { readonly list: readonly D[] | null; readonly page_size: number | null } | null;
}

/** A page holds so many people, or so many days of them: one with fewer people than that is the last either way. */
function daysPage<D extends { readonly list: readonly unknown[] | null }>({ data }: DaysReply<D>, page: number) {
  const items = data?.list ?? [];
  const people = items.reduce((count, day) => count + (day.list?.length ?? 0), 0);
  return { items, next: people < (data?.page_size || 20) ? null : page + 1 };
}

export class ReceivedApplicationsState extends record('ReceivedApplicationsState', {
  days: list(ApplicationDateGroup).or([]),
  query: held(new ApplicationQuery()),
  ...paging,
}) {}

/** Who applied to the recruiter's jobs. */
export class ReceivedApplicationsNotifier extends StateHolder<ReceivedApplicationsState> {
  constructor(ref: Ref) {
    super(ref, new ReceivedApplicationsState());
    ref.onDispose(EventBus.on(ResumeViewedEvent, this.markRead));
  }

  private readonly list = new PagedList<ReceivedApplicationsState, 'days'>(
    this,
    'days',
    ifLoggedIn(async (page) => daysPage(await ApplicationApi.byDate(this.state.query.toRequest(page)), page)),
  );
  refresh = this.list.refresh;
  loadMore = this.list.loadMore;

  setQuery = (query: ApplicationQuery): Promise<boolean> => {
    this.setState(this.state.with({ query }));
    return this.list.restart();
  };
  setKeywords = (keywords: string) => this.setQuery(this.state.query.with({ keywords }));
  setJobId = (job_id: number) => this.setQuery(this.state.query.with({ job_id }));

  /** An application that was opened from here is no longer new, and the list keeps its place. */
  private markRead = ({ castingId }: ResumeViewedEvent): void => {
    const isNew = this.state.days.some(({ list }) => list?.some(({ id, status }) => id === castingId && status === 0));
    if (!isNew) return;
    const days = this.state.days.map((day) =>
      day.with({ list: day.list?.map((one) => (one.id === castingId ? one.with({ status: 1 }) : one)) }),
    );
    this.setState(this.state.with({ days }));
  };
}

export const receivedApplicationsProvider = pageHolder(
  (ref) => new ReceivedApplicationsNotifier(ref),
  (holder) => holder.refresh(),
);

/** The jobs that somebody could have applied to, offline ones too. */
export const applicationJobsProvider = asyncValue(async () => (await ApplicationApi.jobs()).data ?? [], {
  kept: false,
});

export class DownloadedResumesState extends record('DownloadedResumesState', {
  days: list(DownloadedResumeGroup).or([]),
  query: held(new DownloadedResumeQuery()),
  ...paging,
}) {}

/** The resumes that the company has paid for. */
export class DownloadedResumesNotifier extends StateHolder<DownloadedResumesState> {
  constructor(ref: Ref) {
    super(ref, new DownloadedResumesState());
    ref.onDispose(EventBus.on(ResumeUnlockedEvent, () => void this.refresh()));
  }

  private readonly list = new PagedList<DownloadedResumesState, 'days'>(
    this,
    'days',
    ifLoggedIn(async (page) =>
      daysPage(await EmployerResumeApi.downloadedList(this.state.query.toRequest(page)), page),
    ),
  );
  refresh = this.list.refresh;
  loadMore = this.list.loadMore;

  setQuery = (query: DownloadedResumeQuery): Promise<boolean> => {
    this.setState(this.state.with({ query }));
    return this.list.restart();
  };
  setKeywords = (keywords: string) => this.setQuery(this.state.query.with({ keywords }));
}

export const downloadedResumesProvider = pageHolder(
  (ref) => new DownloadedResumesNotifier(ref),
  (holder) => holder.refresh(),
);

export class FavouriteResumesState extends record('FavouriteResumesState', {
  days: list(FavouriteResumeGroup).or([]),
  ...paging,
}) {}

/** The resumes that the company keeps. */
export class FavouriteResumesNotifier extends StateHolder<FavouriteResumesState> {
  constructor(ref: Ref) {
    super(ref, new FavouriteResumesState());
    ref.onDispose(EventBus.on(FavouriteResumesChangedEvent, () => void this.refresh()));
  }

  private readonly list = new PagedList<FavouriteResumesState, 'days'>(
    this,
    'days',
    ifLoggedIn(async (page) => daysPage(await ResumeCollectApi.list(page), page)),
  );
  refresh = this.list.refresh;
  loadMore = this.list.loadMore;
}

export const favouriteResumesProvider = pageHolder(
  (ref) => new FavouriteResumesNotifier(ref),
  (holder) => holder.refresh(),
);
