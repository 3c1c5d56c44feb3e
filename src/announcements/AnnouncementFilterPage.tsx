/*
 * Lets the user pick one option in each of three groups and hands them to the filter of the
 * announcements. The choices start from the filter passed in and stay in local state while chips
 * are tapped. They are applied only on confirming or clearing, so leaving the page in another way
 * changes nothing.
 */
import { useState } from 'preact/hooks';
import { useRoute } from '../pages/index.ts';
import {
  announcementEmploymentFormOptions,
  announcementHospitalLevelOptions,
  announcementMajorOptions,
} from '../records/options.ts';
import { FilterPage } from '../ui/FilterPage.tsx';
import { FilterChip, FilterChipGrid } from '../ui/filterChips.tsx';
import { narrowAnnouncements } from './announcementFilter.ts';

/**
 * The keys have to match those that the filter bar passes in. `as const` keeps them as literal
 * types, from which Choices is derived.
 */
const groups = [
  { key: 'catName', title: '招聘科室', options: announcementMajorOptions },
  { key: 'hospitalLevel', title: '医院类型', options: announcementHospitalLevelOptions },
  { key: 'organization', title: '编制要求', options: announcementEmploymentFormOptions },
] as const;

/**
 * A further group makes `none` fail to compile until it has the key too, but `apply` has to be
 * extended by hand.
 */
type Choices = Record<(typeof groups)[number]['key'], string>;

/** The choice that leaves a group open; it travels as an empty text. */
const ANY = '不限';
const none: Choices = { catName: '', hospitalLevel: '', organization: '' };

const apply = ({ catName, hospitalLevel, organization }: Choices) =>
  narrowAnnouncements({ cat_name: catName, hospital_level: hospitalLevel, organization });

/** Closes with the choices; the lists hear of them by themselves. */
export function AnnouncementFilterPage({ filter }: { filter: Record<string, unknown> }) {
  const route = useRoute();
  const [choices, choose] = useState<Choices>(() => {
    // The filter is of unknown shape, so only the three known keys are read, and a value that is
    // not a string, such as a number, counts as no choice.
    const given = Object.keys(none).map((key) => [key, typeof filter[key] === 'string' ? filter[key] : '']);
    return Object.fromEntries(given);
  });
  // Applied before closing, so the filter has already changed when the page beneath gets the
  // result.
  const confirm = () => {
    apply(choices);
    route.close(choices);
  };
  // Takes effect at once, without a further confirmation. Only the three groups of this page are
  // handed over, not the place or the status.
  const clear = () => {
    apply(none);
    route.close();
  };
  return (
    <FilterPage title="更多筛选" onClear={clear} onConfirm={confirm}>
      <div class="px-20 pb-20">
        {groups.map(({ key, title, options }) => (
          <section key={key}>
            <h2 class="pt-20 pb-12 text-16 font-semibold">{title}</h2>
            <FilterChipGrid label={title}>
              {options.map(({ text }) => (
                <FilterChip
                  key={text}
                  chosen={text === (choices[key] || ANY)}
                  onClick={() => choose({ ...choices, [key]: text === ANY ? '' : text })}
                >
                  {text}
                </FilterChip>
              ))}
            </FilterChipGrid>
          </section>
        ))}
      </div>
    </FilterPage>
  );
}
