import { apiError, toApiError } from '../../net/errors.ts';
import { loginUserProvider } from '../../net/LoginUserNotifier.ts';
import { record } from '../../records/index.ts';
import { keptHolder, PageStatus, pageStatus, StateHolder } from '../../state/index.ts';
import { UserApi } from '../account/UserApi.ts';
import { CompanyApi } from './CompanyApi.ts';
import { MyCompanyIndex } from './records.ts';

class MyCompanyIndexState extends record('MyCompanyIndexState', {
  data: MyCompanyIndex,
  status: pageStatus,
  error: apiError,
}) {}

/** The recruiter, the company, its certification and jobs. */
class MyCompanyIndexNotifier extends StateHolder<MyCompanyIndexState> {
  load = async (): Promise<void> => {
    const current = this.begin();
    if (this.state.status === PageStatus.initializedState)
      this.setState(this.state.with({ status: PageStatus.busyState }));
    const { user } = this.ref.read(loginUserProvider);
    if (user?.id == null || user.jwt_token == null) {
      this.setState(this.state.with({ data: null, status: PageStatus.dataFetchState }));
      return;
    }
    try {
      const { data } = await CompanyApi.getMyCompanyIndex();
      if (current()) this.setState(this.state.with({ data, status: PageStatus.dataFetchState }));
    } catch (failure) {
      if (current()) this.setState(this.state.with({ status: PageStatus.errorState, error: toApiError(failure) }));
    }
  };

  updateAvatar = (avatar: string): Promise<void> => this.updatePersonInfo({ avatar });
  updatePost = (post: string): Promise<void> => this.updatePersonInfo({ post });

  private async updatePersonInfo(changes: { avatar: string } | { post: string }): Promise<void> {
    const id = this.state.data?.user?.id ?? this.ref.read(loginUserProvider).user?.id ?? 0;
    const { data: user } = await UserApi.updatePersonInfo(id, changes);
    const { data } = this.state;
    if (!data || !user) return;
    // A load that is under way may still bring the old one.
    this.begin();
    this.setState(this.state.with({ data: data.with({ user }), status: PageStatus.dataFetchState }));
  }

  /** On the way back to the app: while the certification is pending or refused, or the profile incomplete. */
  reloadOnResume = (): void => {
    const { data } = this.state;
    const certification = data?.company_auth?.status;
    const settled = data?.company_auth && certification !== 1 && certification !== 3 && data.complete !== false;
    if (!settled) void this.load();
  };
}

export const myCompanyIndexProvider = keptHolder(
  (ref) => new MyCompanyIndexNotifier(ref, new MyCompanyIndexState()),
  (holder) => holder.load(),
);
