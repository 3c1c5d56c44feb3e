/*
 * Holds the company's online jobs in one shared holder and loads them again whenever
 * EmployerJobsChanged is sent over the EventBus.
 */
import { LoadedHolder, loading } from '../../net/index.ts';
import { EmployerJobBrief } from '../../records/employerJobs.ts';
import { list, record } from '../../records/index.ts';
import { EmployerJobsChanged } from '../../state/events.ts';
import { EventBus, keptHolder } from '../../state/index.ts';
import { EmployerJobApi } from './EmployerJobApi.ts';

class OnlineJobsState extends record('OnlineJobsState', {
  jobs: list(EmployerJobBrief).or([]),
  ...loading,
}) {}

/** The company's online jobs: the tabs of the talent home, and what can be chosen for a chat. */
class OnlineJobsHolder extends LoadedHolder<OnlineJobsState> {
  /**
   * A reply without data or without a list counts as no jobs, so `jobs` is never null.
   */
  protected async fetch() {
    return { jobs: (await EmployerJobApi.getOnlineJobs()).data?.list ?? [] };
  }
}

export const onlineJobsProvider = keptHolder(
  (ref) => {
    const holder = new OnlineJobsHolder(ref, new OnlineJobsState());
    // Tied to disposal, so that a discarded holder doesn't go on loading with each event.
    ref.onDispose(EventBus.on(EmployerJobsChanged, () => void holder.load()));
    return holder;
  },
  (holder) => holder.load(),
);
