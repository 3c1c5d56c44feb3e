/*
 * Lists the paid resumes by day, with a name search and a filter button above. The page and its
 * `Filters` share no props; both reach the same `downloadedResumesProvider`, one to set the
 * keywords, the other to read and replace the query. A new query travels from the filter page
 * through the closing route into `setQuery`.
 */
import { pushSlideUpRoute, useHolder, useWatch } from '../../pages/index.ts';
import { FilterButton } from '../../ui/FilterButton.tsx';
import { DownloadedResumeFilterPage } from './DownloadedResumeFilterPage.tsx';
import { ListedPerson } from './ListedPerson.tsx';
import { downloadedResumesProvider } from './lists.ts';
import { PeopleSearchPage } from './PeopleSearchPage.tsx';
import { type DownloadedResumeItem, type DownloadedResumeQuery, downloadedFilterCount } from './records.ts';

/** The resumes that the company has paid for. */
export function DownloadedResumesPage() {
  const { setKeywords } = useHolder(downloadedResumesProvider);
  return (
    <PeopleSearchPage
      title="下载简历"
      hint="搜索姓名"
      search={setKeywords}
      filters={<Filters />}
      provider={downloadedResumesProvider}
      card={downloadedCard}
    />
  );
}

function Filters() {
  const { setQuery } = useHolder(downloadedResumesProvider);
  const query = useWatch(downloadedResumesProvider, (state) => state.query);
  // Drives both the label and the highlight: 2 gives `筛选(2)` on an active button, 0 the bare word
  // on an inactive one.
  const count = downloadedFilterCount(query);
  const choose = async () => {
    const changed = await pushSlideUpRoute<DownloadedResumeQuery>(<DownloadedResumeFilterPage query={query} />);
    // Nothing comes back when the filter page is left without a choice, and then the list keeps
    // its query.
    if (changed) void setQuery(changed);
  };
  return <FilterButton label={count > 0 ? `筛选(${count})` : '筛选'} isActive={count > 0} onClick={choose} />;
}

const downloadedCard = (person: DownloadedResumeItem) => <ListedPerson person={person} time={person.create_time} />;
