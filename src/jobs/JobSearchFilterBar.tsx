import { pushSlideUpRoute, useHolder, useWatch } from '../pages/index.ts';
import { SingleAreaSelectPage, SingleIntentionSelectPage } from '../pickers/pages.ts';
import type { IntentionCategory, RegionNode } from '../records/resume.ts';
import { Icon } from '../ui/Icon.tsx';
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
  const chosen = countChosenFilters(filter);

  const chooseDepartment = async () => {
    const picked = await pushSlideUpRoute<IntentionCategory>(<SingleIntentionSelectPage />);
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

  return (
    <div class="shrink-0 px-4 flex bg-surface">
      <FilterButton label={department?.name ?? '科室'} active={department !== null} onClick={chooseDepartment} />
      <FilterButton label={area?.name || '全国'} active={Boolean(area?.id)} onClick={chooseArea} />
      <FilterButton label={counted('单位', countUnitFilters(filter))} active={chosen > 0} onClick={chooseMore} />
      <FilterButton label={counted('筛选', chosen)} active={chosen > 0} onClick={chooseMore} />
    </div>
  );
}

const FilterButton = ({ label, active, onClick }: { label: string; active: boolean; onClick: () => void }) => (
  <button
    type="button"
    class={`flex-1 min-w-0 h-44 px-2 flex items-center justify-center gap-2 text-14 active:opacity-50 ${
      active ? 'font-bold text-link' : ''
    }`}
    onClick={onClick}
  >
    <span class="truncate">{label}</span>
    <Icon name="chevronDown" size={14} class={active ? '' : 'text-tertiary'} />
  </button>
);
