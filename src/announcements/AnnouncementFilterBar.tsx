/*
 * Draws the three cells that narrow the announcements by place, by further criteria and by status.
 * What they show is read from two providers, so the labels follow a change wherever it was made.
 * The place and the status come back to this code as the result of a picker or a sheet and are
 * applied here, while the page for the further criteria applies its choices itself.
 */
import { pushLocation, pushSlideUpRoute, useWatch } from '../pages/index.ts';
import { SingleAreaSelectPage } from '../pickers/pages.ts';
import type { RegionNode } from '../records/resume.ts';
import { Icon } from '../ui/Icon.tsx';
import { showModalSheet } from '../ui/sheet.tsx';
import {
  announcementFilterProvider,
  countMoreFilters,
  narrowAnnouncements,
  pickAnnouncementPlace,
  pickedPlaceProvider,
} from './announcementFilter.ts';

/**
 * The position is the value of `expired`: 0 for no limit, 1 for those still open, 2 for those
 * closed. A changed order would change what is asked for.
 */
const statusOptions = ['不限', '正在进行中', '已截止'];

/** Where, what and whether it is still open. */
export function AnnouncementFilterBar() {
  const filter = useWatch(announcementFilterProvider);
  const place = useWatch(pickedPlaceProvider);
  // Appears in the label, so two chosen criteria read as 更多筛选(2); at 0 the cell stays plain.
  const chosen = countMoreFilters(filter);

  const choosePlace = async () => {
    // An id of 0 stands for the whole country, which is also what the cell shows before a place is
    // picked.
    const picked = await pushSlideUpRoute<RegionNode>(<SingleAreaSelectPage areaId={place?.id ?? 0} />);
    // Leaving the picker without a choice keeps the place as it was.
    if (picked) pickAnnouncementPlace(picked);
  };
  // The names change on the way, because the filter page looks its choices up under `catName`,
  // `hospitalLevel` and `organization`. What the page closes with is not needed here.
  const chooseMore = () =>
    pushLocation('/gongzhao/filter', {
      catName: filter.cat_name,
      hospitalLevel: filter.hospital_level,
      organization: filter.organization,
    });

  return (
    <div class="h-44 px-12 flex">
      <FilterCell label={place?.id ? (place.name ?? '') : '全国'} active={Boolean(place?.id)} onClick={choosePlace} />
      <FilterCell
        label={chosen > 0 ? `更多筛选(${chosen})` : '更多筛选'}
        active={chosen > 0}
        class="justify-center"
        onClick={chooseMore}
      />
      <FilterCell
        label={filter.expired ? (statusOptions[filter.expired] ?? '') : '公告状态'}
        active={filter.expired > 0}
        class="justify-end"
        onClick={chooseStatus}
      />
    </div>
  );
}

interface CellProps {
  label: string;
  active: boolean;
  class?: string;
  onClick(): unknown;
}

/**
 * The `class` only moves the content within the cell. All cells share the width equally, and a
 * long place name is cut off instead of pushing the others aside.
 */
const FilterCell = ({ label, active, class: place = '', onClick }: CellProps) => (
  <button
    type="button"
    class={`flex-1 min-w-0 flex items-center gap-2 text-13 active:opacity-60 ${place} ${
      active ? 'text-link font-semibold' : 'text-secondary'
    }`}
    onClick={() => void onClick()}
  >
    <span class="truncate">{label}</span>
    <Icon name="chevronDown" size={14} />
  </button>
);

async function chooseStatus(): Promise<void> {
  // Read once on opening, outside of any component, so the tick marks the status that held at that
  // moment.
  const { expired } = announcementFilterProvider.read();
  const chosen = await showModalSheet<number>(
    (close) => (
      <>
        <h2 class="shrink-0 h-51 grid place-items-center border-b border-second text-16 font-semibold">选择公告状态</h2>
        {statusOptions.map((title, value) => (
          <button
            key={title}
            type="button"
            aria-pressed={value === expired}
            class={`shrink-0 h-60 px-20 flex items-center justify-between border-b border-second last-of-type:border-0 text-15 active:bg-second ${
              value === expired ? 'text-link font-semibold' : ''
            }`}
            onClick={() => close(value)}
          >
            {title}
            {value === expired && <Icon name="check" />}
          </button>
        ))}
        <div class="h-5 shrink-0 bg-subtle" />
        <button type="button" class="sheet-row text-secondary" onClick={() => close()}>
          取消
        </button>
      </>
    ),
    { label: '选择公告状态' },
  );
  // Compared with null because 0, the option 不限, is a choice as well and has to lift an earlier
  // limit.
  if (chosen !== null) narrowAnnouncements({ expired: chosen });
}
