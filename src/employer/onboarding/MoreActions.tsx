import { loginUserProvider } from '../../net/index.ts';
import { goToLocation } from '../../pages/index.ts';
import { setUserType } from '../../subjects/account/userType.ts';
import { showBottomActionSheet } from '../../ui/sheet.tsx';
import { showFailure } from '../../ui/showFailure.ts';
import { showLoadingText } from '../../ui/toast.tsx';

const CANDIDATE = 1;

async function switchToCandidateRole(): Promise<void> {
  const close = showLoadingText('切换中..');
  try {
    await setUserType(CANDIDATE);
    goToLocation('/splash');
  } catch (failure) {
    showFailure(failure);
  } finally {
    close();
  }
}

async function logoutFromOnboarding(): Promise<void> {
  const close = showLoadingText('退出中..');
  await loginUserProvider.holder.logout();
  close();
  goToLocation('/splash');
}

const showOnboardingMoreActions = () =>
  showBottomActionSheet([
    { label: '切换为「求职者」', onClick: switchToCandidateRole },
    { label: '退出登录', onClick: logoutFromOnboarding },
  ]);

/** The way out of a registration that one can't or won't finish now. */
export const OnboardingMoreActionsLink = () => (
  <button
    type="button"
    class="min-h-44 text-14 text-link active:opacity-60"
    onClick={() => void showOnboardingMoreActions()}
  >
    更多操作
  </button>
);
