/*
 * Shows the filter's choices as sections of chips and edits them on a draft of its own. Each tap
 * replaces the draft with the result of toggleFilter, from which the count and the chosen chips
 * are worked out anew. The caller learns of it only when the route closes: confirming returns the
 * draft, and clearing returns a cleared one at once, with no further confirmation.
 */
import { useState } from 'preact/hooks';
import { useRoute } from '../pages/index.ts';
import {
  companyNatureOptions,
  educationLevelOptions,
  experienceOptions,
  hospitalLevelOptions,
  type Option,
  salaryOptions,
} from '../records/options.ts';
import { FilterPage } from '../ui/FilterPage.tsx';
import { FilterChip, FilterChipGrid } from '../ui/filterChips.tsx';
import { clearFilters, countChosenFilters, type FilterChoice, JobListFilter, toggleFilter } from './JobListFilter.ts';

/**
 * `field` is both the filter's property and the section's key, so a field can have one section
 * only. company_category gets its own 不限 with value 0 in front; 0 is dropped from the shared
 * options, since chips are keyed by value and two zeros would clash.
 */
const filterSections: readonly { title: string; field: FilterChoice; options: readonly Option[] }[] = [
  {
    title: '单位类型',
    field: 'company_category',
    options: [{ value: 0, label: '不限' }, ...companyNatureOptions.filter(({ value }) => value !== 0)],
  },
  { title: '医院等级', field: 'hospital_level', options: hospitalLevelOptions },
  { title: '学历', field: 'education', options: educationLevelOptions },
  { title: '工作经验', field: 'experience', options: experienceOptions },
  { title: '薪资待遇', field: 'salary', options: salaryOptions },
];

/** Closes with the changed filter, or with nothing when it is left without a choice. */
export function JobFilterSheetPage({ filter: given }: { filter?: JobListFilter | null }) {
  const route = useRoute();
  // Without a given filter a new one is edited, so confirming returns a filter in either case.
  const [filter, setFilter] = useState(() => given ?? new JobListFilter());
  const count = countChosenFilters(filter);
  return (
    <FilterPage
      title="更多筛选"
      count={count}
      onClear={() => route.close(clearFilters(filter))}
      onConfirm={() => route.close(filter)}
    >
      <div class="px-20 pb-40">
        {filterSections.map(({ title, field, options }) => (
          <section key={field}>
            <h2 class="pt-24 pb-16 text-16 font-semibold">{title}</h2>
            <FilterChipGrid label={title}>
              {options.map(({ value, label }) => (
                <FilterChip
                  key={value}
                  chosen={filter[field]?.includes(value) ?? false}
                  onClick={() => setFilter(toggleFilter(filter, field, value))}
                >
                  {label}
                </FilterChip>
              ))}
            </FilterChipGrid>
          </section>
        ))}
      </div>
    </FilterPage>
  );
}
