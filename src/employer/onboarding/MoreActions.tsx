import { loginUserProvider } from '../../net/index.ts';
import { goToLocation } from '../../pages/index.ts';
import { NOT_SWITCHED, setUserType } from '../../subjects/account/userType.ts';
import { perform } from '../../ui/perform.ts';
import { showBottomActionSheet } from '../../ui/sheet.tsx';

const CANDIDATE = 1;

/** The app begins anew as soon as it is done, wherever the person is by then. */
const beginAnew = (work: () => Promise<unknown>, running: string) =>
  perform(() => work().then(() => goToLocation('/splash')), { running, otherwise: NOT_SWITCHED });

const switchToCandidateRole = () => beginAnew(() => setUserType(CANDIDATE), '切换中..');
const logoutFromOnboarding = () => beginAnew(() => loginUserProvider.holder.logout(), '退出中..');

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
