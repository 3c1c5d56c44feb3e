import { LoadedHolder, loading, loginUserProvider, ResumeNotFoundError, toApiError } from '../../net/index.ts';
import { record } from '../../records/index.ts';
import { ResumeDetail } from '../../records/resume.ts';
import { keptHolder, PageStatus } from '../../state/index.ts';
import { ResumeApi } from './ResumeApi.ts';

export class ResumeDetailState extends record('ResumeDetailState', { data: ResumeDetail, ...loading }) {}

/** An empty one for those who have none yet. */
async function storedResume(): Promise<ResumeDetail> {
  try {
    return (await ResumeApi.getResumeDetail()).data ?? new ResumeDetail();
  } catch (failure) {
    if (toApiError(failure) instanceof ResumeNotFoundError) return new ResumeDetail();
    throw failure;
  }
}

/** The candidate's full online resume; null until it is known. */
class ResumeDetailNotifier extends LoadedHolder<ResumeDetailState> {
  protected override readonly settlesFor = 666;

  protected async fetch() {
    const isSignedIn = this.ref.read(loginUserProvider).user?.id != null;
    return { data: isSignedIn ? await storedResume() : null, status: PageStatus.dataFetchState };
  }

  changeResume: typeof this.change = (call, made) => this.change(call, made);
}

export const resumeDetailProvider = keptHolder(
  (ref) => new ResumeDetailNotifier(ref, new ResumeDetailState()),
  (holder) => holder.load(),
);
