import { paging } from '../net/index.ts';
import { list, record } from '../records/index.ts';
import { pageHolder } from '../state/index.ts';
import { CastingApi } from '../subjects/applications/CastingApi.ts';
import { MyApplicationsDay, SavedJobsDay } from '../subjects/applications/records.ts';
import { CandidateActivityApi } from './CandidateActivityApi.ts';
import { OwnListHolder } from './OwnListHolder.ts';

/** How long a list is kept for somebody who comes back. */
const KEPT_FOR = 120_000;

export class MyApplicationsState extends record('MyApplicationsState', {
  items: list(MyApplicationsDay).or([]),
  ...paging,
}) {}

export class MyApplicationsController extends OwnListHolder<MyApplicationsDay, MyApplicationsState> {
  fetch = CastingApi.search;
}

export const myApplicationsProvider = pageHolder(
  (ref) => {
    ref.holdFor(KEPT_FOR);
    return new MyApplicationsController(ref, new MyApplicationsState());
  },
  (holder) => holder.refresh(),
);

export class ViewedJobsState extends record('ViewedJobsState', { items: list(SavedJobsDay).or([]), ...paging }) {}

/** The jobs whose page the candidate has opened. */
export class ViewedJobsController extends OwnListHolder<SavedJobsDay, ViewedJobsState> {
  fetch = CandidateActivityApi.viewedJobsByDate;
}

export const viewedJobsProvider = pageHolder(
  (ref) => {
    ref.holdFor(KEPT_FOR);
    return new ViewedJobsController(ref, new ViewedJobsState());
  },
  (holder) => holder.refresh(),
);
