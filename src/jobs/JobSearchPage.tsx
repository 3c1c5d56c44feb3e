/*
 * Lays out the search page, which switches between two views under one search field: the panel of
 * words to search for, and the filter bar with the jobs found. `panelVisible` in the page's state
 * decides which is on show. Focusing the field or going back from the results brings the panel,
 * and a search brings the results.
 */
import { useHolder, useRoute, useWatch } from '../pages/index.ts';
import { JobCard } from '../subjects/jobs/JobCard.tsx';
import { CommonTitleBar } from '../ui/CommonTitleBar.tsx';
import { Page } from '../ui/Page.tsx';
import { PagedListView } from '../ui/PagedListView.tsx';
import { TextAction } from '../ui/TextAction.tsx';
import { SearchField } from '../ui/TextField.tsx';
import { jobSearchProvider } from './JobSearchController.ts';
import { JobSearchFilterBar } from './JobSearchFilterBar.tsx';
import { type JobSearchEntry, type JobSearchPageProvider, jobSearchPageProvider } from './JobSearchPageNotifier.ts';
import { JobSearchPanel } from './JobSearchPanel.tsx';

/** A candidate's search: first what to look for, then what was found, under one search field. */
export function JobSearchPage(entry: JobSearchEntry) {
  const provider = jobSearchPageProvider(entry);
  const panelVisible = useWatch(provider, (state) => state.panelVisible);
  // A page opened with an `entryMode` begins with results, so its field must not take the focus:
  // focus calls `onFocusChanged(true)`, which would put the panel over them.
  return (
    <Page
      background={panelVisible ? 'surface' : 'subtle'}
      bar={
        <>
          <SearchBar provider={provider} focusOnOpen={entry.entryMode === undefined} />
          {!panelVisible && <JobSearchFilterBar provider={provider} />}
        </>
      }
    >
      {panelVisible ? <JobSearchPanel provider={provider} /> : <Found />}
    </Page>
  );
}

function SearchBar({ provider, focusOnOpen }: { provider: JobSearchPageProvider; focusOnOpen: boolean }) {
  const route = useRoute();
  const page = useHolder(provider);
  const { keyword, panelVisible } = useWatch(provider);
  // `onBackPressed` acts as well as answers: from results reached through the panel it shows the
  // panel again and returns false, so the route stays open.
  return (
    <CommonTitleBar
      onBack={() => page.onBackPressed() && route.close()}
      titleFills
      titleView={
        <SearchField
          label="搜索职位/单位"
          hint="搜索职位/单位"
          class={panelVisible ? '' : 'pr-15'}
          value={keyword ?? ''}
          onChange={page.onKeywordChanged}
          onFocus={() => page.onFocusChanged(true)}
          clearable={panelVisible && Boolean(keyword?.trim())}
          // The action key only puts the keyboard away.
          enterKeyHint="done"
          focusOnOpen={focusOnOpen}
        />
      }
      trailing={panelVisible && <TextAction label="搜索" onClick={page.onSearchPressed} />}
      showDivider={false}
      withStatusBarPadding
    />
  );
}

function Found() {
  // The keyword that was searched for, not the text in the field, which may have been edited
  // since.
  const keyword = useWatch(jobSearchProvider, (state) => state.keyword);
  return (
    <PagedListView provider={jobSearchProvider} empty="没有找到相关职位，换个词或放宽筛选试试">
      {(job, index) => (
        <JobCard key={job.id ?? index} job={job} tracked source="search" keyword={keyword} position="search_result" />
      )}
    </PagedListView>
  );
}
