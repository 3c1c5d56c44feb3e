/*
 * Keeps three paged lists for a recruiter, each grouped by day: received applications, unlocked
 * resumes and kept resumes. Each notifier hands its PagedList a fetch function, wrapped in
 * ifLoggedIn, which asks the API for one page and has daysPage turn the reply into rows for
 * `days`. A changed query goes in through pages.restart, not through a plain setState. The
 * unlocked and the kept resumes are renewed by events, while the applications patch the opened row
 * in place.
 */
import { daysPage, ifLoggedIn, listHolder, type OfDay, PagedList, paging } from '../../net/index.ts';
import { held, record } from '../../records/index.ts';
import { FavouriteResumesChangedEvent, ResumeUnlockedEvent, ResumeViewedEvent } from '../../state/events.ts';
import { asyncValue, EventBus, type Ref, StateHolder } from '../../state/index.ts';
import type { TalentFavouriteItem } from '../talent/records.ts';
import { ApplicationApi } from './ApplicationApi.ts';
import { EmployerResumeApi } from './EmployerResumeApi.ts';
import { ResumeCollectApi } from './ResumeCollectApi.ts';
import { type ApplicationItem, ApplicationQuery, type DownloadedResumeItem, DownloadedResumeQuery } from './records.ts';

class ReceivedApplicationsState extends record('ReceivedApplicationsState', {
  days: held<readonly OfDay<ApplicationItem>[]>([]),
  query: held(new ApplicationQuery()),
  ...paging,
}) {}

/** Who applied to the recruiter's jobs. */
class ReceivedApplicationsNotifier extends StateHolder<ReceivedApplicationsState> {
  constructor(ref: Ref) {
    super(ref, new ReceivedApplicationsState());
    // Field initialisers run as soon as super returns, so markRead is already set here. What
    // EventBus.on returns goes to onDispose, so that the listening ends with the holder.
    ref.onDispose(EventBus.on(ResumeViewedEvent, this.markRead));
  }

  /**
   * The query is read from the state when a page is fetched, not when the list is built, so later
   * pages follow the filters that are set by then.
   */
  readonly pages = new PagedList<ReceivedApplicationsState, 'days'>(
    this,
    'days',
    ifLoggedIn(async (page) => daysPage((await ApplicationApi.byDate(this.state.query.toRequest(page))).data, page)),
  );

  /**
   * setKeywords and setJobId come through here with a copy of the query in which one filter
   * differs, so the others stay on.
   */
  setQuery = (query: ApplicationQuery) => this.pages.restart({ query });
  setKeywords = (keywords: string) => this.setQuery(this.state.query.with({ keywords }));
  setJobId = (job_id: number) => this.setQuery(this.state.query.with({ job_id }));

  /** An application that was opened from here is no longer new, and the list keeps its place. */
  private markRead = ({ castingId }: ResumeViewedEvent): void => {
    // castingId is matched with the application's id. Status 0 means unread, so viewing the same
    // application again matches nothing and the state is left alone.
    const isNew = ({ id, entry }: OfDay<ApplicationItem>) => id === castingId && entry.status === 0;
    if (!this.state.days.some(isNew)) return;
    // Makes a new array and a new row for the match, and the other rows keep their identity. With
    // rows 7 and 8 both unread and castingId 8, row 8 alone gets status 1.
    const days = this.state.days.map((one) => (isNew(one) ? { ...one, entry: one.entry.with({ status: 1 }) } : one));
    this.setState(this.state.with({ days }));
  };
}

export const receivedApplicationsProvider = listHolder((ref) => new ReceivedApplicationsNotifier(ref));

/** The jobs that somebody could have applied to, offline ones too. */
export const applicationJobsProvider = asyncValue(async () => (await ApplicationApi.jobs()).data ?? [], {
  kept: false,
});

class DownloadedResumesState extends record('DownloadedResumesState', {
  days: held<readonly OfDay<DownloadedResumeItem>[]>([]),
  query: held(new DownloadedResumeQuery()),
  ...paging,
}) {}

/** The resumes that the company has paid for. */
class DownloadedResumesNotifier extends StateHolder<DownloadedResumesState> {
  readonly pages = new PagedList<DownloadedResumesState, 'days'>(
    this,
    'days',
    ifLoggedIn(async (page) =>
      daysPage((await EmployerResumeApi.downloadedList(this.state.query.toRequest(page))).data, page),
    ),
  );

  setQuery = (query: DownloadedResumeQuery) => this.pages.restart({ query });
  setKeywords = (keywords: string) => this.setQuery(this.state.query.with({ keywords }));
}

/**
 * A newly unlocked resume has to come from the server with its day, so the event renews the list
 * and no row is added by hand.
 */
export const downloadedResumesProvider = listHolder(
  (ref) => new DownloadedResumesNotifier(ref, new DownloadedResumesState()),
  { renewedBy: [ResumeUnlockedEvent] },
);

class FavouriteResumesState extends record('FavouriteResumesState', {
  days: held<readonly OfDay<TalentFavouriteItem>[]>([]),
  ...paging,
}) {}

/** The resumes that the company keeps. */
class FavouriteResumesNotifier extends StateHolder<FavouriteResumesState> {
  /**
   * There are no filters here, so the page number is all that the request depends on.
   */
  readonly pages = new PagedList<FavouriteResumesState, 'days'>(
    this,
    'days',
    ifLoggedIn(async (page) => daysPage((await ResumeCollectApi.list(page)).data, page)),
  );
}

export const favouriteResumesProvider = listHolder(
  (ref) => new FavouriteResumesNotifier(ref, new FavouriteResumesState()),
  { renewedBy: [FavouriteResumesChangedEvent] },
);
