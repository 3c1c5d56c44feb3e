/*
 * Loads and keeps the candidate's index for the pages that show it. Creating the holder goes with
 * a first load, and an invalidation elsewhere, as after a WeChat binding, makes the data due
 * again.
 */
import { LoadedHolder, loading, loginUserProvider } from '../../net/index.ts';
import { int, record } from '../../records/index.ts';
import { keptHolder } from '../../state/index.ts';
import { UserIndex } from './records.ts';
import { UserApi } from './UserApi.ts';

class UserIndexState extends record('UserIndexState', {
  data: UserIndex,
  attachmentCount: int.or(0),
  ...loading,
}) {}

/** The candidate's account, resume summary and counters. */
class UserIndexNotifier extends LoadedHolder<UserIndexState> {
  /**
   * Signed out, it asks the service nothing and yields null data with a count of 0; a missing
   * attachment list counts as 0 too.
   */
  protected async fetch() {
    const isSignedIn = this.ref.read(loginUserProvider).user?.id != null;
    const data = isSignedIn ? (await UserApi.getUserIndex()).data : null;
    return { data, attachmentCount: data?.attachment_list?.length ?? 0 };
  }
}

export const userIndexProvider = keptHolder(
  (ref) => new UserIndexNotifier(ref, new UserIndexState()),
  (holder) => holder.load(),
);
