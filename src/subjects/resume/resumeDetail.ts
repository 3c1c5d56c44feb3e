import { LoadedHolder, loading } from '../../net/LoadedHolder.ts';
import { loginUserProvider } from '../../net/LoginUserNotifier.ts';
import { record } from '../../records/index.ts';
import { ResumeDetail } from '../../records/resume.ts';
import { keptHolder, PageStatus } from '../../state/index.ts';
import { userIndexProvider } from '../account/userIndex.ts';
import { ResumeApi } from './ResumeApi.ts';

export class ResumeDetailState extends record('ResumeDetailState', { data: ResumeDetail, ...loading }) {}

/** The candidate's full online resume. */
class ResumeDetailNotifier extends LoadedHolder<ResumeDetailState> {
  protected override readonly settlesFor = 666;

  protected async fetch() {
    const isSignedIn = this.ref.read(loginUserProvider).user?.id != null;
    const data = isSignedIn ? (await ResumeApi.getResumeDetail()).data : null;
    return { data, status: PageStatus.dataFetchState };
  }

  changeResume: typeof this.change = async (call, made) => {
    await this.change(call, made);
    // What the service counts anew, as how complete the resume is.
    void this.load();
    void userIndexProvider.holder.load();
  };
}

export const resumeDetailProvider = keptHolder(
  (ref) => new ResumeDetailNotifier(ref, new ResumeDetailState()),
  (holder) => holder.load(),
);
