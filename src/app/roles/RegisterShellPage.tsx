/*
 * Lets somebody in the middle of registering choose again between looking for work (type 1) and
 * hiring (type 2), or sign out. A choice that matches the account's type, or an account without
 * one, leads on to that role's first step; the opposite choice changes the type at the service and
 * then starts over at the splash page, which decides what comes next.
 */
import type { ComponentType } from 'preact';
import { loginUserProvider, NotReachedError } from '../../net/index.ts';
import { goToLocation, pushNamedRoute, useBackGuard, useRoute } from '../../pages/index.ts';
import { pause } from '../../platform/host.ts';
import { askToLogOut } from '../../settings/pages.ts';
import { NOT_SWITCHED, setUserType } from '../../subjects/account/userType.ts';
import { Page } from '../../ui/Page.tsx';
import { perform } from '../../ui/perform.ts';
import { ThemedButton } from '../../ui/ThemedButton.tsx';
import { showToast } from '../../ui/toast.tsx';
import { HospitalPicture, MedicPicture } from './pictures.tsx';

const BEFORE_LEAVING = 500;

const beginAnew = () => pause(BEFORE_LEAVING).then(() => goToLocation('/splash'));

/**
 * After success the app begins anew. After a failure it does so too, unless the service wasn't
 * reached: then the page stays, and the person can tap again.
 */
const switchTo = (type: 1 | 2) =>
  perform(() => setUserType(type).then(beginAnew), {
    running: '',
    otherwise: NOT_SWITCHED,
    tell: showToast,
    // A service that refuses may have ended the session too: the start decision knows what comes next.
    onFailure: (error) => error instanceof NotReachedError || beginAnew(),
  });

interface ChoiceProps {
  picture: ComponentType<{ class?: string }>;
  label: string;
  onTap: () => void;
}

const Choice = ({ picture: Picture, label, onTap }: ChoiceProps) => (
  <>
    <Picture class="min-h-90 shrink basis-200 w-300 max-w-full" />
    <ThemedButton class="mt-12 shrink-0 w-200 text-16! font-semibold!" label={label} onClick={onTap} />
  </>
);

const Line = () => <hr class="w-100 border-0 border-t-[0.6px] border-outline" />;

/** Lies below the first step of the registration, for those who began it in the wrong role. */
export function RegisterShellPage() {
  const route = useRoute();
  useBackGuard(() => false);

  const continueAs = async (type: 1 | 2, firstStep: string) => {
    // 3 - type is the other role: 3 - 1 = 2 and 3 - 2 = 1.
    if (loginUserProvider.read().user?.type === 3 - type) return void switchTo(type);
    await pause(BEFORE_LEAVING);
    // Two quick taps both wait out the pause; the first opens the step, and the second finds this
    // page covered and does nothing.
    if (route.isTop()) void pushNamedRoute(firstStep);
  };

  return (
    <Page bar={null}>
      <div class="h-full min-h-480 pt-safe flex flex-col items-center">
        <div class="shrink basis-30" />
        <Choice picture={MedicPicture} label="我要找工作" onTap={() => continueAs(1, 'doc/one')} />
        <div class="grow shrink-0 min-h-40 flex items-center gap-20 text-13 text-tertiary">
          <Line />
          或者
          <Line />
        </div>
        <Choice picture={HospitalPicture} label="我要招人" onTap={() => continueAs(2, 'company/one')} />
        <div class="shrink basis-36" />
        <button
          type="button"
          class="shrink-0 min-h-44 mb-10 px-20 text-16 font-semibold text-link active:opacity-50"
          onClick={() => void askToLogOut()}
        >
          退出登录
        </button>
      </div>
    </Page>
  );
}
