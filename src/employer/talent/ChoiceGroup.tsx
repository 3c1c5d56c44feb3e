import type { Option } from '../../records/options.ts';
import { FilterChip, FilterChipGrid } from '../../ui/filterChips.tsx';

interface Props {
  title: string;
  /** The one without a value stands for no restriction. */
  options: readonly Option<number | null>[];
  chosen: readonly number[];
  onChange: (chosen: number[]) => void;
  /** Only one can be chosen. */
  single?: boolean;
}

export function toggleChoice(chosen: readonly number[], value: number | null, single = false): number[] {
  if (value === null) return [];
  if (single) return [value];
  return chosen.includes(value) ? chosen.filter((other) => other !== value) : [...chosen, value];
}

/** What a list of people can be narrowed by, under its heading. */
export const ChoiceGroup = ({ title, options, chosen, onChange, single }: Props) => (
  <section>
    <h2 class="pt-24 pb-16 text-16 font-semibold">{title}</h2>
    <FilterChipGrid label={title}>
      {options.map(({ value, label }) => (
        <FilterChip
          key={value}
          chosen={value === null ? chosen.length === 0 : chosen.includes(value)}
          onClick={() => onChange(toggleChoice(chosen, value, single))}
        >
          {label}
        </FilterChip>
      ))}
    </FilterChipGrid>
  </section>
);
