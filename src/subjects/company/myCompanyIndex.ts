import { LoadedHolder, loading, loginUserProvider } from '../../net/index.ts';
import { record } from '../../records/index.ts';
import { keptHolder, PageStatus } from '../../state/index.ts';
import { UserApi } from '../account/UserApi.ts';
import { CompanyApi } from './CompanyApi.ts';
import { CompanyAuthApi } from './CompanyAuthApi.ts';
import { CompanyCertification, MyCompanyIndex } from './records.ts';

/** How a certification stands that somebody has yet to look at. */
const PENDING = 1;

class MyCompanyIndexState extends record('MyCompanyIndexState', {
  data: MyCompanyIndex,
  ...loading,
}) {}

/** The recruiter, the company, its certification and jobs. */
class MyCompanyIndexNotifier extends LoadedHolder<MyCompanyIndexState> {
  protected async fetch() {
    const { user } = this.ref.read(loginUserProvider);
    const isSignedIn = user?.id != null && user.jwt_token != null;
    const data = isSignedIn ? (await CompanyApi.getMyCompanyIndex()).data : null;
    return { data, status: PageStatus.dataFetchState };
  }

  /** Has the company certified; `certificate` is the object key of the licence's photo. */
  certify = (certificate: string): Promise<void> =>
    this.change(
      () => CompanyAuthApi.submit(certificate),
      (data, answered) => {
        const before = data.company_auth ?? new CompanyCertification();
        return data.with({ company_auth: answered ?? before.with({ certificate, status: PENDING }) });
      },
    );

  updateAvatar = (avatar: string): Promise<void> => this.updatePersonInfo({ avatar });
  updatePost = (post: string): Promise<void> => this.updatePersonInfo({ post });

  private updatePersonInfo(changes: { avatar: string } | { post: string }): Promise<void> {
    const id = this.state.data?.user?.id ?? this.ref.read(loginUserProvider).user?.id ?? 0;
    return this.change(
      () => UserApi.updatePersonInfo(id, changes),
      (data, user = data.user?.with(changes)) => data.with({ user }),
    );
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
