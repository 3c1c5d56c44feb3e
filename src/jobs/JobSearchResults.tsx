import { useHolder, useWatch } from '../pages/index.ts';
import { haptic } from '../platform/haptics.ts';
import { PageStatus } from '../state/index.ts';
import { JobCard } from '../subjects/jobs/JobCard.tsx';
import { PageStateView } from '../ui/PageStateView.tsx';
import { RefreshListView } from '../ui/RefreshListView.tsx';
import { PlaceholderKind, StatusPlaceholderView } from '../ui/StatusPlaceholderView.tsx';
import { jobSearchProvider } from './JobSearchController.ts';

/** The jobs that were found; without any, the list can still be pulled. */
export function JobSearchResults() {
  const search = useHolder(jobSearchProvider);
  const { jobs, keyword, status, error, footer } = useWatch(jobSearchProvider);
  const refresh = () => {
    haptic('tap');
    return search.refresh();
  };
  return (
    <PageStateView
      status={status === PageStatus.emptyDataState ? PageStatus.dataFetchState : status}
      error={error}
      onRetry={search.refresh}
    >
      <RefreshListView
        items={jobs}
        footer={footer}
        onRefresh={refresh}
        onLoadMore={search.loadMore}
        empty={<StatusPlaceholderView kind={PlaceholderKind.empty} text="没有找到相关职位，换个词或放宽筛选试试" />}
      >
        {(job, index) => (
          <JobCard key={job.id ?? index} job={job} tracked source="search" keyword={keyword} position="search_result" />
        )}
      </RefreshListView>
    </PageStateView>
  );
}
