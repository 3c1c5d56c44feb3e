/*
 * Shows the four filter buttons above the search results and opens a picker for each. A picker
 * slides up as a route of its own, and what it returns goes to the page's notifier, which merges
 * it into the current filter and searches again. Department and area are read from the page's
 * state, the ticks from the filter of the search itself.
 */
import { pushSlideUpRoute, useHolder, useWatch } from '../pages/index.ts';
import { SingleAreaSelectPage, SingleIntentionSelectPage } from '../pickers/pages.ts';
import type { IntentionCategory, RegionNode } from '../records/resume.ts';
import { FilterButton } from '../ui/FilterButton.tsx';
import { countChosenFilters, countUnitFilters, type JobListFilter } from './JobListFilter.ts';
import { jobSearchProvider } from './JobSearchController.ts';
import type { JobSearchPageProvider } from './JobSearchPageNotifier.ts';
import { JobFilterSheetPage } from './pages.ts';

const counted = (label: string, count: number) => (count > 0 ? `${label}(${count})` : label);

/** Narrows what was searched; each choice searches anew. */
export function JobSearchFilterBar({ provider }: { provider: JobSearchPageProvider }) {
  const page = useHolder(provider);
  const { department, area } = useWatch(provider);
  const filter = useWatch(jobSearchProvider, (state) => state.filter);
  // Counts single ticks, not groups: two salaries and one education level give 3, shown as
  // "筛选(3)".
  const chosen = countChosenFilters(filter);

  const chooseDepartment = async () => {
    const picked = await pushSlideUpRoute<IntentionCategory>(<SingleIntentionSelectPage />);
    // A picker that returns nothing leaves the filter alone and starts no search.
    if (picked) page.pickDepartment(picked);
  };
  const chooseArea = async () => {
    const picked = await pushSlideUpRoute<RegionNode>(<SingleAreaSelectPage areaId={area?.id ?? 0} />);
    if (picked) page.pickArea(picked);
  };
  const chooseMore = async () => {
    const changed = await pushSlideUpRoute<JobListFilter>(<JobFilterSheetPage filter={filter} />);
    if (changed) page.applyFilter(changed);
  };

  // An area whose id is 0 or missing leaves its button inactive, and an empty name falls back to
  // "全国".
  return (
    <div class="shrink-0 h-44 px-4 grid grid-cols-4 gap-4 text-14 bg-surface">
      <FilterButton label={department?.name ?? '科室'} isActive={department !== null} onClick={chooseDepartment} />
      <FilterButton label={area?.name || '全国'} isActive={Boolean(area?.id)} onClick={chooseArea} />
      <FilterButton label={counted('单位', countUnitFilters(filter))} isActive={chosen > 0} onClick={chooseMore} />
      <FilterButton label={counted('筛选', chosen)} isActive={chosen > 0} onClick={chooseMore} />
    </div>
  );
}
