/*
 * Lists the jobs held by the search provider and passes each card the keyword they were searched
 * for.
 */
import { useWatch } from '../pages/index.ts';
import { JobCard } from '../subjects/jobs/JobCard.tsx';
import { PagedListView } from '../ui/PagedListView.tsx';
import { jobSearchProvider } from './JobSearchController.ts';

/** The jobs that were found. */
export function JobSearchResults() {
  // Selects the keyword alone, as the list gets the provider itself.
  const keyword = useWatch(jobSearchProvider, (state) => state.keyword);
  return (
    <PagedListView provider={jobSearchProvider} empty="没有找到相关职位，换个词或放宽筛选试试">
      {(job, index) => (
        <JobCard key={job.id ?? index} job={job} tracked source="search" keyword={keyword} position="search_result" />
      )}
    </PagedListView>
  );
}
