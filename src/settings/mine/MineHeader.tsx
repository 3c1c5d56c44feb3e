/*
 * Draws the top of the candidate's page: a bar with picture, name and resume score, and below it
 * the four counters. Both get the index and `isKnown` from the page, and both turn the scroll
 * offset into a share, `--drawn-in`, that is written on their own element for the styles. The bar
 * also watches the login and the state of the load, so that it has something to say before the
 * index is there or when it fails.
 */
import type { RefObject } from 'preact';
import { useContext, useRef } from 'preact/hooks';
import { CandidateInterviewManagementPage } from '../../interviews/pages.ts';
import { hasSessionEnded, loginUserProvider } from '../../net/index.ts';
import { pushLocation, pushPage, useRoute, useWatch } from '../../pages/index.ts';
import { config } from '../../platform/config.ts';
import { isWaiting } from '../../state/index.ts';
import type { UserIndex } from '../../subjects/account/records.ts';
import { userIndexProvider } from '../../subjects/account/userIndex.ts';
import { Icon } from '../../ui/Icon.tsx';
import { Counter, SESSION_ENDED } from '../../ui/mineTiles.tsx';
import { Avatar, NetworkImage } from '../../ui/NetworkImage.tsx';
import { ScrollerContext, useScrolling } from '../../ui/RefreshScrollView.tsx';
import { CandidatePersonalInfoPage } from '../pages.ts';
import hills from './hills.svg';
import './mineHeader.css';

interface Props {
  index: UserIndex | null;
  /** Without it nothing is said of anybody: the index is still loading, or did not come. */
  isKnown: boolean;
}

/**
 * The scroll distance over which the header goes from large to drawn in: an offset of 80 gives
 * 0.5, and from 160 on it stays at 1.
 */
const DRAWS_IN_WITHIN = 160;

/**
 * Sets the share directly on the element, so scrolling doesn't render the component again. `way`
 * is asked at each scroll, because the height of the content may have changed since. It must not
 * return 0, as the offset is divided by it. The component has to sit inside a provider of
 * `ScrollerContext`.
 */
function useDrawnIn(view: RefObject<HTMLElement | null>, way = (_scroller: HTMLElement) => DRAWS_IN_WITHIN): void {
  const scroller = useContext(ScrollerContext)!;
  useScrolling(scroller, view, (offset) =>
    view.current?.style.setProperty('--drawn-in', `${Math.min(offset / way(scroller.current!), 1)}`),
  );
}

/** Who one is: large at first, then a bar that stays at the top. */
export function MineHeaderBar({ index, isKnown }: Props) {
  // With 700 of content in a view of 600 the page scrolls by 100 at most, so the distance becomes
  // 100 and the bar still reaches 1; with 160 it would stop at 0.625. When nothing scrolls, the
  // lower bound of 1 prevents 0 / 0.
  const bar = useRef<HTMLDivElement>(null);
  // On a tall screen the page ends sooner, and the bar must not rest half drawn in.
  useDrawnIn(bar, ({ scrollHeight, clientHeight }) =>
    Math.min(DRAWS_IN_WITHIN, Math.max(scrollHeight - clientHeight, 1)),
  );
  const login = useWatch(loginUserProvider, ({ user }) => user);
  const status = useWatch(userIndexProvider, ({ status }) => status);
  // A load that fails may be the first to hear of it.
  const isEnded = useWatch(userIndexProvider, hasSessionEnded);
  // Until the index is known the login record fills in, so a signed-in person sees a picture and
  // name during the load.
  const [avatar, name] = isKnown ? [index?.resume?.avatar, nameText(index)] : [login?.avatar, login?.username];
  // While the index loads this is false, which draws nothing; the text about the failure appears
  // only when nothing is known and no load is waiting.
  const score = isKnown ? scoreText(index) : !isWaiting(status) && '加载失败，下拉刷新';
  // Asks about the session again at the tap instead of relying on the last render.
  const openResume = () => void pushLocation(hasSessionEnded() ? '/login' : '/my/resume');
  return (
    <div ref={bar} class="mine-header relative pt-safe">
      <div class="mine-bar-ground absolute inset-0 bg-[#e3effd] dark:bg-surface" />
      <div class="relative h-56">
        <button
          type="button"
          aria-label="个人信息"
          class="mine-avatar absolute left-30 top-40 rounded-full bg-surface"
          onClick={() => void pushPage(<CandidatePersonalInfoPage />)}
        >
          <Avatar src={avatar} name={(isKnown ? index?.resume?.real_name : login?.username) || '我'} size={80} />
        </button>
        <button
          type="button"
          class="mine-name absolute left-130 right-0 top-40 pt-10 pr-60 truncate text-left text-20 leading-[1.5] font-semibold"
          onClick={openResume}
        >
          {name}
        </button>
        <button
          type="button"
          class="mine-score absolute left-130 right-15 top-80 pt-4 pb-18 truncate text-left text-13 leading-[1.4] text-secondary"
          onClick={openResume}
        >
          {isEnded ? SESSION_ENDED : score}
        </button>
        {login && <ScanButton />}
      </div>
    </div>
  );
}

/**
 * No user means signed out; a user whose resume has no name, or an empty one, counts as having no
 * resume yet.
 */
const nameText = (index: UserIndex | null) => (index?.user ? index.resume?.real_name || '未创建简历' : '未登录');

function scoreText(index: UserIndex | null): string {
  if (!index?.user) return '马上登录找到好工作';
  const score = index.resume?.perfection;
  // Compares with null, so a score of 0 is still shown as a score.
  return score == null ? '完善您的简历' : `当前简历评分${score}分，完善您的简历`;
}

function ScanButton() {
  const route = useRoute();
  /** Signs in on a computer. */
  const scan = async () => {
    // Without a code, nothing further opens. The route is checked after the wait because this page
    // may have been closed while the camera was open.
    const code = await pushLocation<string>('/my/login/qrcode_scan_camera');
    if (code && route.isOpen()) void pushLocation('/my/login/qrcode_scan', code);
  };
  return (
    <button
      type="button"
      aria-label="扫一扫"
      class="mine-scan absolute right-16 top-40 size-44 grid place-items-center active:opacity-50"
      onClick={() => void scan()}
    >
      <Icon name="scan" size={22} />
    </button>
  );
}

/** What one has done so far, over a picture that scrolls away. */
export function CounterTiles({ index, isKnown }: Props) {
  // A dash stands for "not known"; once known, a missing number counts as 0, so a signed-out
  // person sees four zeros.
  const count = (value: number | null | undefined) => (isKnown ? (value ?? 0) : '–');
  const view = useRef<HTMLDivElement>(null);
  // Keeps the fixed distance, so on a page that scrolls by only 100 the share ends at 0.625 here
  // while the bar's reaches 1.
  useDrawnIn(view);
  return (
    <div
      ref={view}
      class="mine-header relative -mt-56 h-216 flex flex-col justify-end dark:bg-linear-to-b dark:from-[#2a2d32] dark:to-subtle"
    >
      <NetworkImage
        src={`${config.imageUrl}assets/images/appbar-bg.webp`}
        class="mine-header-picture absolute! inset-0 -top-[env(safe-area-inset-top)] dark:hidden"
        placeholder={<span />}
        fallback={<img src={hills} alt="" class="size-full object-cover" />}
      />
      <div class="mine-counters relative mb-15 px-15 flex">
        <Counter label="沟通" value={count(index?.chat)} onTap={() => pushLocation('/my/history', 1)} />
        <Counter label="投递" value={count(index?.casting)} onTap={() => pushLocation('/my/history')} />
        <Counter
          label="面试"
          value={count(index?.interview)}
          onTap={() => pushPage(<CandidateInterviewManagementPage />)}
        />
        <Counter label="收藏" value={count(index?.collection)} onTap={() => pushLocation('/my/collection', 0)} />
      </div>
    </div>
  );
}
