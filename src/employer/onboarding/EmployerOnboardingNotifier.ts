import { apiError, toApiError } from '../../net/index.ts';
import { pause } from '../../platform/host.ts';
import { record, text } from '../../records/index.ts';
import { keptHolder, PageStatus, pageStatus, StateHolder } from '../../state/index.ts';
import { draftOf } from '../../subjects/account/drafts.ts';
import { UserProfile } from '../../subjects/account/records.ts';
import { CompanyApi } from '../../subjects/company/CompanyApi.ts';
import { Company } from '../../subjects/company/records.ts';

export class EmployerOnboardingState extends record('EmployerOnboardingState', {
  company: Company,
  user: UserProfile,
  avatar: text,
  displayName: text,
  post: text,
  status: pageStatus,
  error: apiError,
}) {}

const draft = draftOf('recruiter card');

/**
 * The recruiter's card while it is filled in, on several pages; only `saveRecruiterCard` sends it. Until then it outlasts
 * the app, which the phone may end while the identity service's own is in front.
 */
class EmployerOnboardingNotifier extends StateHolder<EmployerOnboardingState> {
  load = async (): Promise<void> => {
    const current = this.begin();
    if (this.state.status === PageStatus.initializedState)
      this.setState(this.state.with({ status: PageStatus.busyState }));
    try {
      const { data } = await CompanyApi.getMyCompanyIndex();
      // The card that slides in settles before its content changes.
      await pause(666);
      if (!current()) return;
      // A company that was chosen meanwhile is the newer answer.
      const company = this.state.company ?? data?.company ?? null;
      this.setState(this.state.with({ company, user: data?.user ?? null, status: PageStatus.dataFetchState }));
    } catch (failure) {
      if (current()) this.setState(this.state.with({ status: PageStatus.errorState, error: toApiError(failure) }));
    }
  };

  setCompany = (company: Company): void => this.enter({ company });

  // An empty text is refused: what was there stays.
  setDisplayName = (displayName: string): boolean => this.take(displayName, { displayName });
  setPost = (post: string): boolean => this.take(post, { post });
  setAvatar = (avatar: string): boolean => this.take(avatar, { avatar });

  private take(value: string, change: Partial<EmployerOnboardingState>): boolean {
    if (value) this.enter(change);
    return value !== '';
  }

  private enter(change: Partial<EmployerOnboardingState>): void {
    this.setState(this.state.with(change));
    const { company, avatar, post } = this.state;
    draft.write({ company, avatar, post });
  }

  saveRecruiterCard = async (): Promise<void> => {
    const { avatar, post, company } = this.state;
    await CompanyApi.createCompanyUser({ avatar, post, company_id: company?.id ?? null });
    draft.write(undefined);
  };
}

export const employerOnboardingProvider = keptHolder(
  (ref) =>
    new EmployerOnboardingNotifier(
      ref,
      draft.readAs<EmployerOnboardingState>(EmployerOnboardingState) ?? new EmployerOnboardingState(),
    ),
  (holder) => holder.load(),
);
