import { useState } from 'preact/hooks';
import { pushPage, useEvent } from '../pages/index.ts';
import { HomeScrollEvent } from '../state/events.ts';
import { GradientBackground } from '../ui/GradientBackground.tsx';
import { Icon } from '../ui/Icon.tsx';
import { CandidateJobFeedPage } from './CandidateJobFeedPage.tsx';
import { JobSearchPage } from './pages.ts';

/**
 * The candidate's home. While its title bar is there the feed stands lower by as much, and its end below the screen:
 * so only a transform moves, and nothing is laid out anew in the middle of scrolling.
 */
export function CandidateJobsTab() {
  const [titleShown, showTitle] = useState(true);
  useEvent(HomeScrollEvent, ({ show }) => showTitle(show));
  return (
    <GradientBackground>
      <div class="h-full pt-safe">
        <div class="relative h-full overflow-clip">
          <header
            inert={!titleShown}
            class={`absolute inset-x-0 top-0 h-56 pl-16 flex items-center transition duration-300 ${titleShown ? '' : '-translate-y-56 opacity-0'}`}
          >
            <h1 class="flex-1">
              <span class="pb-4 text-18 font-semibold border-b-2 border-brand">职位</span>
            </h1>
            <button
              type="button"
              aria-label="搜索职位"
              class="size-56 grid place-items-center active:opacity-40"
              onClick={() => pushPage(<JobSearchPage />)}
            >
              <Icon name="search" size={22} />
            </button>
          </header>
          <div
            class={`absolute inset-x-0 top-10 bottom-0 transition-transform duration-300 ${titleShown ? 'translate-y-46' : ''}`}
          >
            <CandidateJobFeedPage />
          </div>
        </div>
      </div>
    </GradientBackground>
  );
}
