/*
 * Holds two histories of the candidate, the applications sent and the jobs looked at, both grouped
 * by day. Each controller fetches pages through its own API and has daysPage arrange them for the
 * state's `items`. Both providers have the same lifetime and are renewed by the same event.
 */
import { daysPage, ifLoggedIn, listHolder, type OfDay, PagedList, paging } from '../net/index.ts';
import { held, record } from '../records/index.ts';
import { OwnRecordsChangedEvent } from '../state/events.ts';
import { StateHolder } from '../state/index.ts';
import { CastingApi } from '../subjects/applications/CastingApi.ts';
import type { MyApplicationItem, SavedJobItem } from '../subjects/applications/records.ts';
import { CandidateActivityApi } from './CandidateActivityApi.ts';

/**
 * Sending an application changes the candidate's records, so the event brings it into an open list
 * without a pull by hand. keptFor is set here but not for the favourites.
 */
const lifetime = { keptFor: 120_000, renewedBy: [OwnRecordsChangedEvent] };

class MyApplicationsState extends record('MyApplicationsState', {
  items: held<readonly OfDay<MyApplicationItem>[]>([]),
  ...paging,
}) {}

class MyApplicationsController extends StateHolder<MyApplicationsState> {
  /**
   * Pages without a sign-in are answered by ifLoggedIn, so CastingApi is not called then.
   */
  readonly pages = new PagedList<MyApplicationsState, 'items'>(
    this,
    'items',
    ifLoggedIn(async (page) => daysPage((await CastingApi.search(page)).data, page)),
  );
}

export const myApplicationsProvider = listHolder(
  (ref) => new MyApplicationsController(ref, new MyApplicationsState()),
  lifetime,
);

class ViewedJobsState extends record('ViewedJobsState', {
  items: held<readonly OfDay<SavedJobItem>[]>([]),
  ...paging,
}) {}

/** The jobs whose page the candidate has opened. */
class ViewedJobsController extends StateHolder<ViewedJobsState> {
  /**
   * Differs from the applications only in the API call and the type of the entries.
   */
  readonly pages = new PagedList<ViewedJobsState, 'items'>(
    this,
    'items',
    ifLoggedIn(async (page) => daysPage((await CandidateActivityApi.viewedJobsByDate(page)).data, page)),
  );
}

export const viewedJobsProvider = listHolder((ref) => new ViewedJobsController(ref, new ViewedJobsState()), lifetime);
