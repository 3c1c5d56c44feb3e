/*
 * Lets the recruiter change education and sex on a local copy of the query, and hands the result
 * back through the route.
 */
import { useState } from 'preact/hooks';
import { useRoute } from '../../pages/index.ts';
import { FilterPage } from '../../ui/FilterPage.tsx';
import { PersonChoices } from './PersonChoices.tsx';
import { type DownloadedResumeQuery, downloadedFilterCount } from './records.ts';

/** Closes with the changed query, or with nothing when it is left without a choice. */
export function DownloadedResumeFilterPage({ query: given }: { query: DownloadedResumeQuery }) {
  const route = useRoute();
  // Choices stay here until they are confirmed. Clearing doesn't use them: it closes at once with
  // `given`, education emptied and sex 0, so the other fields of the query survive.
  const [query, setQuery] = useState(given);
  return (
    <FilterPage
      title="更多筛选"
      count={downloadedFilterCount(query)}
      onClear={() => route.close(given.with({ education: [], sex: 0 }))}
      onConfirm={() => route.close(query)}
    >
      <div class="px-20 pb-40">
        <PersonChoices query={query} onChange={setQuery} />
      </div>
    </FilterPage>
  );
}
