import { apiError, toApiError } from '../../net/errors.ts';
import { loginUserProvider } from '../../net/LoginUserNotifier.ts';
import { int, record } from '../../records/index.ts';
import { keptHolder, PageStatus, pageStatus, StateHolder } from '../../state/index.ts';
import { UserIndex } from './records.ts';
import { UserApi } from './UserApi.ts';

class UserIndexState extends record('UserIndexState', {
  data: UserIndex,
  attachmentCount: int.or(0),
  status: pageStatus,
  error: apiError,
}) {}

/** The candidate's account, resume summary and counters. */
class UserIndexNotifier extends StateHolder<UserIndexState> {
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

export const userIndexProvider = keptHolder(
  (ref) => new UserIndexNotifier(ref, new UserIndexState()),
  (holder) => holder.load(),
);
