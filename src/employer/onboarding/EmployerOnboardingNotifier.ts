import { CompanyNotCreatedError, LoadedHolder, loading, toApiError } from '../../net/index.ts';
import { record, text } from '../../records/index.ts';
import { keptHolder, PageStatus, type Ref } from '../../state/index.ts';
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
  ...loading,
}) {}

const draft = draftOf('recruiter card');

/** What the service has of the recruiter: nothing before there is a company. */
async function storedCard() {
  try {
    return (await CompanyApi.getMyCompanyIndex()).data;
  } catch (failure) {
    if (toApiError(failure) instanceof CompanyNotCreatedError) return null;
    throw failure;
  }
}

/**
 * The recruiter's card while it is filled in, on several pages; only `saveRecruiterCard` sends it. Until then it outlasts
 * the app, which the phone may end while the identity service's own is in front.
 */
class EmployerOnboardingNotifier extends LoadedHolder<EmployerOnboardingState> {
  /** The card that slides in settles before its content changes. */
  protected override readonly settlesFor = 666;
  /** Since the app began. */
  private wasEntered = false;

  constructor(ref: Ref) {
    super(ref, draft.readAs<EmployerOnboardingState>(EmployerOnboardingState) ?? new EmployerOnboardingState());
  }

  protected async fetch() {
    const { company = null, user = null } = (await storedCard()) ?? {};
    const status = PageStatus.dataFetchState;
    // The draft was written before there was a company: a card that has one by now is newer.
    if (company && !this.wasEntered) {
      draft.write(undefined);
      return { company, user, avatar: user?.avatar, post: user?.post, status };
    }
    return { user, status, ...(!this.state.company && { company }) };
  }

  setCompany = (company: Company): void => this.enter({ company });

  // An empty text is refused: what was there stays.
  setPost = (post: string): boolean => this.answer(post, () => this.enter({ post }));
  setAvatar = (avatar: string): boolean => this.answer(avatar, () => this.enter({ avatar }));
  /** Comes from the check of the identity. */
  setDisplayName = (displayName: string): boolean => this.answer(displayName, () => this.publish({ displayName }));

  private answer(value: string, take: () => void): boolean {
    if (value) take();
    return value !== '';
  }

  private enter(change: Partial<EmployerOnboardingState>): void {
    this.wasEntered = true;
    this.publish(change);
    const { company, avatar, post } = this.state;
    draft.write({ company, avatar, post });
  }

  saveRecruiterCard = async (): Promise<void> => {
    const { avatar, post, company } = this.state;
    await this.changeState(
      () => CompanyApi.createCompanyUser({ avatar, post, company_id: company?.id ?? null }),
      (state) => state.with({ user: (state.user ?? new UserProfile()).with({ avatar, post }) }),
    );
    draft.write(undefined);
  };
}

export const employerOnboardingProvider = keptHolder(
  (ref) => new EmployerOnboardingNotifier(ref),
  (holder) => holder.load(),
);
