/*
 * Shows the feed's filter as a row of pills and changes it through jobListProvider. The first pill
 * opens the sheet with all choices; the others are the areas in `chips`. Nothing is kept here:
 * each choice goes to the controller, and its new state redraws the bar.
 */
import { pushSlideUpRoute, useHolder, useWatch } from '../pages/index.ts';
import { SingleAreaSelectPage } from '../pickers/pages.ts';
import type { RegionNode } from '../records/resume.ts';
import { Icon } from '../ui/Icon.tsx';
import { jobListProvider } from './JobListController.ts';
import { countChosenFilters, type JobListFilter } from './JobListFilter.ts';
import { JobFilterSheetPage } from './pages.ts';

/** What narrows every list of the feed: the sheet with all choices, and the places of the resume. */
export function JobFeedFilterBar() {
  const jobList = useHolder(jobListProvider);
  const { filter, chips } = useWatch(jobListProvider);
  const chosen = countChosenFilters(filter);

  const chooseFilters = async () => {
    const changed = await pushSlideUpRoute<JobListFilter>(<JobFilterSheetPage filter={filter} />);
    // The sheet gives nothing when it is left without a choice, and the filter stays.
    if (changed) jobList.setFilter(changed);
  };
  /** The chosen place leads to all others. */
  const tapArea = async (area: RegionNode) => {
    // With areas 5 and 8 on show and 5 chosen, a tap on 8 picks it at once, while a tap on 5 goes
    // on to the picker below.
    if (area.id !== filter?.job_area?.id) return jobList.pickArea(area);
    const picked = await pushSlideUpRoute<RegionNode>(<SingleAreaSelectPage areaId={area.id} />);
    // Changes the area and keeps the other filters. An area that the resume doesn't name then
    // shows as an extra pill in front.
    if (picked) jobList.pickArea(picked);
  };

  return (
    <div class="px-16 pb-8 flex gap-16">
      <FilterPill label={chosen < 1 ? '筛选' : `筛选(${chosen})`} active={chosen > 0} onClick={chooseFilters} />
      <div class="-my-8 py-8 flex-1 flex gap-8 overflow-x-auto no-scrollbar">
        {chips.map((area) => (
          <FilterPill
            key={area.id}
            label={area.name ?? ''}
            active={area.id === filter?.job_area?.id}
            onClick={() => tapArea(area)}
          />
        ))}
      </div>
    </div>
  );
}

const FilterPill = ({ label, active, onClick }: { label: string; active: boolean; onClick(): void }) => (
  <button
    type="button"
    aria-pressed={active}
    class={`thumb shrink-0 h-28 px-10 flex items-center gap-4 rounded-4 bg-second text-13 ${active ? 'text-on-tint font-semibold' : 'text-secondary'}`}
    onClick={onClick}
  >
    {label}
    <Icon name="chevronDown" size={14} />
  </button>
);
