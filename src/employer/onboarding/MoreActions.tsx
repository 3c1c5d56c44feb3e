import { loginUserProvider } from '../../net/index.ts';
import { setUserType } from '../../net/userType.ts';
import { goToLocation } from '../../pages/index.ts';
import { showTitledBottomSheet } from '../../ui/sheet.tsx';
import { showLoadingText } from '../../ui/toast.tsx';
import { showFailure } from '../showFailure.ts';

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

const actions = [
  ['切换为「求职者」', switchToCandidateRole],
  ['退出登录', logoutFromOnboarding],
] as const;

async function showOnboardingMoreActions(): Promise<void> {
  const run = await showTitledBottomSheet<() => Promise<void>>((close) => (
    <div class="px-16">
      {actions.map(([label, action]) => (
        <button
          key={label}
          type="button"
          class="w-full py-16 text-center text-16 font-semibold border-b-[0.5px] border-outline last:border-b-0 active:opacity-60"
          onClick={() => close(action)}
        >
          {label}
        </button>
      ))}
    </div>
  ));
  await run?.();
}

/** The way out of a registration that one can't or won't finish now. */
export const OnboardingMoreActionsLink = () => (
  <button
    type="button"
    class="min-h-44 text-14 text-brand dark:text-brand-400 active:opacity-60"
    onClick={() => void showOnboardingMoreActions()}
  >
    更多操作
  </button>
);
