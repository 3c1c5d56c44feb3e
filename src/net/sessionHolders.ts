import { pause } from '../platform/host.ts';
import {
  MyCompanyIndex,
  MyCompanyIndexResponse,
  PersonInfoResponse,
  UserIndex,
  UserIndexResponse,
  type UserProfile,
} from '../records/account.ts';
import { int, record } from '../records/index.ts';
import { ResumeDetail, ResumeDetailResponse } from '../records/resume.ts';
import { keptHolder, PageStatus, pageStatus, StateHolder } from '../state/index.ts';
import { api } from './api.ts';
import { apiError, toApiError } from './errors.ts';
import { loginUserProvider } from './LoginUserNotifier.ts';

export const UserApi = {
  getUserIndex: () => api.post('/v2/user/index', null, UserIndexResponse),
  updatePersonInfo: (userId: number, changes: { avatar: string } | { post: string }) =>
    api.put(`/v3/users/person_info/${userId}`, changes, PersonInfoResponse),
};
export const ResumeApi = {
  getResumeDetail: () => api.post('/v3/app/resume/detail', null, ResumeDetailResponse),
};
export const CompanyApi = {
  getMyCompanyIndex: () => api.post('/v3/app/mycompany/index', null, MyCompanyIndexResponse),
};

export class UserIndexState extends record('UserIndexState', {
  data: UserIndex,
  attachmentCount: int.or(0),
  status: pageStatus,
  error: apiError,
}) {}

/** The candidate's account, resume summary and counters. */
export class UserIndexNotifier extends StateHolder<UserIndexState> {
  load = async (): Promise<void> => {
    const current = this.begin();
    if (this.state.status === PageStatus.initializedState)
      this.setState(this.state.with({ status: PageStatus.busyState }));
    if (this.ref.read(loginUserProvider).user?.id == null) {
      this.setState(this.state.with({ data: null, status: PageStatus.dataFetchState }));
      return;
    }
    try {
      const { data } = await UserApi.getUserIndex();
      if (!current()) return;
      const attachmentCount = data?.attachment_list?.length ?? 0;
      this.setState(this.state.with({ data, attachmentCount, status: PageStatus.dataFetchState }));
    } catch (failure) {
      if (current()) this.setState(this.state.with({ status: PageStatus.errorState, error: toApiError(failure) }));
    }
  };
}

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
export class ResumeDetailNotifier extends StateHolder<ResumeDetailState> {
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

export class MyCompanyIndexState extends record('MyCompanyIndexState', {
  data: MyCompanyIndex,
  status: pageStatus,
  error: apiError,
}) {}

/** The recruiter, the company, its certification and jobs. */
export class MyCompanyIndexNotifier extends StateHolder<MyCompanyIndexState> {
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

  updateAvatar = (avatar: string): Promise<UserProfile | null> => this.updatePersonInfo({ avatar });
  updatePost = (post: string): Promise<UserProfile | null> => this.updatePersonInfo({ post });

  /** The changed recruiter; null leaves the reason in `error`. */
  private async updatePersonInfo(changes: { avatar: string } | { post: string }): Promise<UserProfile | null> {
    const id = this.state.data?.user?.id ?? this.ref.read(loginUserProvider).user?.id ?? 0;
    try {
      const { data: user } = await UserApi.updatePersonInfo(id, changes);
      const { data } = this.state;
      // A load that is under way may still bring the old one.
      if (data) this.begin();
      this.setState(this.state.with({ data: data && user ? data.with({ user }) : data }));
      return user;
    } catch (failure) {
      this.setState(this.state.with({ status: PageStatus.errorState, error: toApiError(failure) }));
      return null;
    }
  }

  /** On the way back to the app: while the certification is pending or refused, or the profile incomplete. */
  reloadOnResume = (): void => {
    const { data } = this.state;
    const certification = data?.company_auth?.status;
    const settled = data?.company_auth && certification !== 1 && certification !== 3 && data.complete !== false;
    if (!settled) void this.load();
  };
}

export const userIndexProvider = keptHolder(
  (ref) => new UserIndexNotifier(ref, new UserIndexState()),
  (holder) => holder.load(),
);
export const resumeDetailProvider = keptHolder(
  (ref) => new ResumeDetailNotifier(ref, new ResumeDetailState()),
  (holder) => holder.load(),
);
export const myCompanyIndexProvider = keptHolder(
  (ref) => new MyCompanyIndexNotifier(ref, new MyCompanyIndexState()),
  (holder) => holder.load(),
);
