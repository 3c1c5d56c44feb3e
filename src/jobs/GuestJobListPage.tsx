/*
 * Shows the paged results of a guest's job search under a bar that repeats the searched area and
 * words. List and bar read the same provider, so an area picked in the bar goes straight to that
 * holder through setArea. The words are not edited here: tapping them, clearing them or cancelling
 * hands a string to `leave`, which closes the page with it. GuestSearchPage waits for that string
 * and puts it back into its field.
 */
import {
  canPopPage,
  pushLocation,
  useAfterFirstFrame,
  useBackGuard,
  useHolder,
  useRoute,
  useWatch,
} from '../pages/index.ts';
import { JobCard } from '../subjects/jobs/JobCard.tsx';
import { CommonTitleBar } from '../ui/CommonTitleBar.tsx';
import { Icon } from '../ui/Icon.tsx';
import { Page } from '../ui/Page.tsx';
import { PagedListView } from '../ui/PagedListView.tsx';
import { TextAction } from '../ui/TextAction.tsx';
import { GuestSearchBar } from './GuestSearchBar.tsx';
import { jobSearchResultsProvider } from './JobSearchResultsController.ts';

/** The jobs that a guest searched for. It closes with the words to change, so only its own buttons lead back. */
export function GuestJobListPage() {
  const search = useHolder(jobSearchResultsProvider);
  useAfterFirstFrame(() => void search.load());
  useBackGuard(() => false);
  return (
    <Page background="subtle" bar={<SearchBar />}>
      <PagedListView provider={jobSearchResultsProvider}>
        {(job, index) => <JobCard key={job.id ?? index} job={job} forGuest />}
      </PagedListView>
    </Page>
  );
}

function SearchBar() {
  const route = useRoute();
  const search = useHolder(jobSearchResultsProvider);
  const { keyword, area } = useWatch(jobSearchResultsProvider);
  const leave = (words: string) => {
    // With a page beneath, the words travel back as this route's result. Without one, closing has
    // nowhere to lead, so the search page is opened instead.
    if (canPopPage()) route.close(words);
    else void pushLocation('/guest/search');
  };
  const clearKeyword = () => {
    void search.clearKeyword();
    // Takes the words from the holder, because `keyword` still has the value of the last render,
    // from before the tap.
    leave(search.state.keyword);
  };
  // Spaces alone count as no keyword: they bring up the hint and hide the clear button.
  const hasKeyword = keyword.trim() !== '';
  return (
    <CommonTitleBar
      leading={null}
      titleFills
      titleView={
        <div class="pl-15">
          <GuestSearchBar area={area} onPickArea={search.setArea}>
            <button
              type="button"
              class={`flex-1 min-w-0 h-full px-10 text-left truncate ${hasKeyword ? '' : 'text-tertiary'}`}
              onClick={() => leave(keyword)}
            >
              {hasKeyword ? keyword : '搜索职位'}
            </button>
            {hasKeyword && (
              <button
                type="button"
                aria-label="清除"
                class="shrink-0 size-44 grid place-items-center text-tertiary active:opacity-50"
                onClick={clearKeyword}
              >
                <Icon name="clear" size={18} />
              </button>
            )}
          </GuestSearchBar>
        </div>
      }
      trailing={<TextAction label="取消" onClick={() => leave('')} />}
      showDivider={false}
      withStatusBarPadding
    />
  );
}
