import { apiError, toApiError } from '../net/index.ts';
import { EmployerJobBrief } from '../records/employerJobs.ts';
import { list, record } from '../records/index.ts';
import { EmployerJobsChanged } from '../state/events.ts';
import { EventBus, keptHolder, PageStatus, pageStatus, StateHolder } from '../state/index.ts';
import { EmployerJobApi } from '../subjects/jobs/EmployerJobApi.ts';

export class OnlineJobsState extends record('OnlineJobsState', {
  jobs: list(EmployerJobBrief).or([]),
  status: pageStatus,
  error: apiError,
}) {}

/** The company's online jobs: the tabs of the talent home, and what can be chosen for a chat. */
export class OnlineJobsHolder extends StateHolder<OnlineJobsState> {
  /** What is on show stays until the new list is there; when that doesn't come, `error` tells. */
  load = async (): Promise<void> => {
    const current = this.begin();
    const isFirst = this.state.status !== PageStatus.dataFetchState;
    if (isFirst) this.setState(this.state.with({ status: PageStatus.busyState, error: null }));
    try {
      const { data } = await EmployerJobApi.getOnlineJobs();
      if (!current()) return;
      this.setState(this.state.with({ jobs: data?.list ?? [], status: PageStatus.dataFetchState, error: null }));
    } catch (failure) {
      if (!current()) return;
      this.setState(this.state.with({ error: toApiError(failure), ...(isFirst && { status: PageStatus.errorState }) }));
    }
  };
}

export const onlineJobsProvider = keptHolder(
  (ref) => {
    const holder = new OnlineJobsHolder(ref, new OnlineJobsState());
    ref.onDispose(EventBus.on(EmployerJobsChanged, () => void holder.load()));
    return holder;
  },
  (holder) => holder.load(),
);
