/*
 * Offers education and sex as two groups of choices and reports each change as a new query. It
 * holds no state, so the caller has to pass the changed query back in for the choice to show.
 */
import { educationFilterOptions, genderFilterOptions } from '../../records/options.ts';
import { ChoiceGroup } from '../talent/ChoiceGroup.tsx';

/**
 * `with` returns the type of the query itself, so any query class with these two fields fits, and
 * the caller gets its own class back, not this narrow view.
 */
interface Query {
  readonly education: readonly number[] | null;
  /**
   * Null and 0 both show as no choice. When the single choice is taken back, the list of chosen
   * options is empty and null is set.
   */
  readonly sex: number | null;
  with(changes: { education?: readonly number[]; sex?: number | null }): this;
}

/** What can be asked of people in every list. */
export const PersonChoices = <Q extends Query>({ query, onChange }: { query: Q; onChange: (query: Q) => void }) => (
  <>
    <ChoiceGroup
      title="学历"
      options={educationFilterOptions}
      chosen={query.education ?? []}
      onChange={(education) => onChange(query.with({ education }))}
    />
    <ChoiceGroup
      title="性别要求"
      options={genderFilterOptions}
      chosen={query.sex ? [query.sex] : []}
      onChange={([sex]) => onChange(query.with({ sex: sex ?? null }))}
      single
    />
  </>
);
