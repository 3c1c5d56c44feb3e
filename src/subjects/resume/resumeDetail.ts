import { apiError, toApiError } from '../../net/errors.ts';
import { loginUserProvider } from '../../net/LoginUserNotifier.ts';
import { pause } from '../../platform/host.ts';
import { record } from '../../records/index.ts';
import { ResumeDetail } from '../../records/resume.ts';
import { keptHolder, PageStatus, pageStatus, StateHolder } from '../../state/index.ts';
import { ResumeApi } from './ResumeApi.ts';

export class ResumeDetailState extends record('ResumeDetailState', {
  data: ResumeDetail,
  status: pageStatus,
  error: apiError,
}) {}

const showsProgress = new Set<PageStatus>([
  PageStatus.initializedState,
  PageStatus.errorState,
  PageStatus.emptyDataState,
]);

/** The candidate's full online resume. */
class ResumeDetailNotifier extends StateHolder<ResumeDetailState> {
  load = async (): Promise<void> => {
    const current = this.begin();
    if (showsProgress.has(this.state.status)) this.setState(this.state.with({ status: PageStatus.busyState }));
    if (this.ref.read(loginUserProvider).user?.id == null) {
      this.setState(this.state.with({ data: null, status: PageStatus.dataFetchState }));
      return;
    }
    try {
      // The start of the app makes the holder to publish what it has already, and needs no second answer.
      await Promise.resolve();
      if (!current()) return;
      const { data } = await ResumeApi.getResumeDetail();
      // A page that has just slid back in settles before its content changes.
      await pause(666);
      if (current()) this.setState(this.state.with({ data, status: PageStatus.dataFetchState }));
    } catch (failure) {
      if (current()) this.setState(this.state.with({ status: PageStatus.errorState, error: toApiError(failure) }));
    }
  };

  /** Takes over a resume that was fetched elsewhere; a load that is under way no longer counts. */
  publish(data: ResumeDetail | null): void {
    this.begin();
    this.setState(this.state.with({ data, status: PageStatus.dataFetchState }));
  }
}

export const resumeDetailProvider = keptHolder(
  (ref) => new ResumeDetailNotifier(ref, new ResumeDetailState()),
  (holder) => holder.load(),
);
