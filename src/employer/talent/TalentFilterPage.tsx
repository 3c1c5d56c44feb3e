/*
 * Lets somebody edit a copy of a list's filters and hands the result back by closing the route.
 * Each tap changes only the query held by this page; the caller sees nothing until it is confirmed
 * or cleared.
 */
import { useState } from 'preact/hooks';
import { useRoute } from '../../pages/index.ts';
import {
  educationFilterOptions,
  experienceFilterOptions,
  genderFilterOptions,
  salaryFilterOptions,
} from '../../records/options.ts';
import { FilterPage } from '../../ui/FilterPage.tsx';
import { ChoiceGroup } from './ChoiceGroup.tsx';
import type { TalentFilterQuery } from './records.ts';

/**
 * `as const` keeps each field name a literal type, so `query[field]` is known to be a list of
 * numbers.
 */
const groups = [
  { title: '工作经验', field: 'experience', options: experienceFilterOptions },
  { title: '学历', field: 'education', options: educationFilterOptions },
  { title: '薪资待遇', field: 'salary', options: salaryFilterOptions },
] as const;

/** Closes with the changed query, or with nothing when it is left without a choice. */
export function TalentFilterPage({ query: given }: { query: TalentFilterQuery }) {
  const route = useRoute();
  const [query, setQuery] = useState(given);
  // Clearing closes at once and starts from the given query, so the order of the list survives.
  // Sex is a single value, wrapped in a list for `ChoiceGroup`; an empty list coming back turns
  // into null.
  return (
    <FilterPage
      title="更多筛选"
      count={query.chosenCount}
      onClear={() => route.close(given.with({ salary: [], education: [], experience: [], sex: 0 }))}
      onConfirm={() => route.close(query)}
    >
      <div class="px-20 pb-40">
        {groups.map(({ title, field, options }) => (
          <ChoiceGroup
            key={field}
            title={title}
            options={options}
            chosen={query[field] ?? []}
            onChange={(chosen) => setQuery(query.with({ [field]: chosen }))}
          />
        ))}
        <ChoiceGroup
          title="性别要求"
          options={genderFilterOptions}
          chosen={query.sex ? [query.sex] : []}
          onChange={([sex]) => setQuery(query.with({ sex: sex ?? null }))}
          single
        />
      </div>
    </FilterPage>
  );
}
