/*
 * Keeps the signed-in recruiter's company index and tells what still hinders the company. `fetch`
 * fills the state; certifying and editing the profile send a request and then put the outcome into
 * the loaded data, without fetching the index again. `certificationNotice` reads that data, and
 * `reloadOnResume` uses it to decide whether another load is worthwhile.
 */
import { LoadedHolder, loading, loginUserProvider } from '../../net/index.ts';
import { record } from '../../records/index.ts';
import { keptHolder, PageStatus } from '../../state/index.ts';
import { UserApi } from '../account/UserApi.ts';
import { CompanyApi } from './CompanyApi.ts';
import { CompanyAuthApi } from './CompanyAuthApi.ts';
import { CertificationStatus, CompanyCertification, MyCompanyIndex } from './records.ts';

export type CertificationNotice = 'missing' | 'pending' | 'refused' | 'incomplete';

/** What stands between the company and its candidates; null when everything is settled. */
export function certificationNotice(data: MyCompanyIndex | null): CertificationNotice | null {
  // Also the result while nothing is loaded or nobody is signed in.
  if (!data?.company_auth) return 'missing';
  if (data.company_auth.status === CertificationStatus.pending) return 'pending';
  if (data.company_auth.status === CertificationStatus.refused) return 'refused';
  // Only an explicit false counts; a null `complete` gives no notice. Statuses other than 1 and 3
  // get this far too.
  return data.complete === false ? 'incomplete' : null;
}

class MyCompanyIndexState extends record('MyCompanyIndexState', {
  data: MyCompanyIndex,
  ...loading,
}) {}

/** The recruiter, the company, its certification and jobs. */
class MyCompanyIndexNotifier extends LoadedHolder<MyCompanyIndexState> {
  protected async fetch() {
    const { user } = this.ref.read(loginUserProvider);
    // Without an id or a token no request is made, and the state still counts as fetched, with
    // null data.
    const isSignedIn = user?.id != null && user.jwt_token != null;
    const data = isSignedIn ? (await CompanyApi.getMyCompanyIndex()).data : null;
    return { data, status: PageStatus.dataFetchState };
  }

  /** Has the company certified; `certificate` is the object key of the licence's photo. */
  certify = (certificate: string): Promise<void> =>
    this.change(
      () => CompanyAuthApi.submit(certificate),
      (data, answered) => {
        // Used when the reply brings no certification: a refused one goes from 3 to 1, so the
        // notice turns from `refused` to `pending`.
        const before = data.company_auth ?? new CompanyCertification();
        return data.with({
          company_auth: answered ?? before.with({ certificate, status: CertificationStatus.pending }),
        });
      },
    );

  updateAvatar = (avatar: string): Promise<void> => this.updatePersonInfo({ avatar });
  updatePost = (post: string): Promise<void> => this.updatePersonInfo({ post });

  /**
   * The union type has callers send one field at a time.
   */
  private updatePersonInfo(changes: { avatar: string } | { post: string }): Promise<void> {
    // The loaded profile's id goes before that of the login; 0 is sent when neither is there.
    const id = this.state.data?.user?.id ?? this.ref.read(loginUserProvider).user?.id ?? 0;
    return this.change(
      () => UserApi.updatePersonInfo(id, changes),
      (data, user = data.user?.with(changes)) => data.with({ user }),
    );
  }

  /** On the way back to the app: what was missing may have been settled meanwhile. */
  reloadOnResume = (): void => {
    // Null data gives `missing`, so a load is tried then as well. A settled company causes no
    // request.
    if (certificationNotice(this.state.data)) void this.load();
  };
}

export const myCompanyIndexProvider = keptHolder(
  (ref) => new MyCompanyIndexNotifier(ref, new MyCompanyIndexState()),
  (holder) => holder.load(),
);
