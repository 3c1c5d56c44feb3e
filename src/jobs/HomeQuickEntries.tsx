/*
 * Draws a row of shortcut buttons from the `entries` table. Three of them push the job search page
 * with a ready filter, and the last fires an event to change the tab. The row itself knows nothing
 * of the targets: it calls the entry's own `open`, so a new shortcut needs only a new entry.
 */
import type { ComponentChildren } from 'preact';
import { pushPage } from '../pages/index.ts';
import { IntentionCategory } from '../records/resume.ts';
import { SwitchTabEvent } from '../state/events.ts';
import { EventBus } from '../state/index.ts';
import { JobListFilter } from './JobListFilter.ts';
import { JobSearchPage } from './pages.ts';

/**
 * Serves twice: its id goes into the filter, and the whole object goes to the search page as the
 * preset category.
 */
const nursing = new IntentionCategory({ id: 10077, name: '护理' });
const PUBLIC_RECRUITMENT_TAB = 1;

const openSearch = (search: JobListFilter, presetCategory?: IntentionCategory) =>
  void pushPage(<JobSearchPage entryMode={1} search={search} presetCategory={presetCategory} />);

/**
 * Each picture is drawn in the 50 by 50 box of the svg and inherits its white stroke and lack of
 * fill. Labels also serve as keys, so they must differ.
 */
const entries: { label: string; ground: string; picture: ComponentChildren; open(): void }[] = [
  {
    label: '最新职位',
    ground: '#3d8bff',
    picture: <path d="M25 15v10l7 4M37 25a12 12 0 1 1-4-9m0-4v5h-5" />,
    // The filter is built on each tap, so no two search pages are handed the same object.
    open: () => openSearch(new JobListFilter()),
  },
  {
    label: '护理招聘',
    ground: '#16b8a6',
    picture: (
      <path d="M25 36S13 29.5 13 21.5A6.3 6.3 0 0 1 25 18.5a6.3 6.3 0 0 1 12 3C37 29.5 25 36 25 36Zm0-14v8m-4-4h8" />
    ),
    open: () => openSearch(new JobListFilter({ job_intention: nursing.id }), nursing),
  },
  {
    label: '急聘岗位',
    ground: '#ff6b4a',
    picture: <path d="m27 12-11 15h8l-2 11 12-16h-8l1-10Z" />,
    open: () => openSearch(new JobListFilter({ quick: 1 })),
  },
  {
    label: '公开招聘',
    ground: '#8a6cf5',
    picture: <path d="M13 37h24M16 33V22m6 11V22m6 11V22m6 11V22M13 19l12-7 12 7Z" />,
    // Pushes no page; the change of tab is left to whoever listens for the event.
    open: () => EventBus.fire(new SwitchTabEvent(PUBLIC_RECRUITMENT_TAB)),
  },
];

export const HomeQuickEntries = () => (
  <nav class="px-15 pb-10 flex justify-around">
    {entries.map(({ label, ground, picture, open }) => (
      <button
        key={label}
        type="button"
        class="flex flex-col items-center gap-4 text-13 active:opacity-60"
        onClick={open}
      >
        <svg
          aria-hidden="true"
          viewBox="0 0 50 50"
          width={50}
          fill="none"
          stroke="#fff"
          stroke-width="2.2"
          stroke-linecap="round"
          stroke-linejoin="round"
        >
          <rect x="3" y="3" width="44" height="44" rx="16" fill={ground} stroke="none" />
          {picture}
        </svg>
        {label}
      </button>
    ))}
  </nav>
);
