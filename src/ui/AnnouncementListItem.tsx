/*
 * Draws an announcement as one large button that opens its detail page by id; without an id a tap
 * does nothing. Optional facts appear only when present, and the level is highlighted only when it
 * is exactly 三甲.
 */
import { pushLocation } from '../pages/index.ts';
import type { AnnouncementItem } from '../records/announcements.ts';
import { SmallTagBadge } from './SmallTagBadge.tsx';
import { TextTag } from './TextTag.tsx';

/**
 * Colours for two statuses only. Any other status, or a missing one, finds no entry here and falls
 * back to green in the row.
 */
const statusColours: Record<string, string> = { 即将开始: 'text-accent', 已截止: 'text-tertiary' };

/** An announcement in the lists of several rooms. */
export const AnnouncementListItem = ({ item }: { item: AnnouncementItem }) => (
  <button
    type="button"
    class="block w-[calc(100%-24px)] mx-12 mt-10 p-15 rounded-12 bg-surface text-left active:bg-second"
    onClick={() => item.id && void pushLocation('/gongzhao/detail', item.id)}
  >
    <span class="text-16 font-semibold leading-[1.4] line-clamp-2 break-words">
      {item.rmd === 1 && <SmallTagBadge text="推荐" />} {item.title}
    </span>
    <span class="mt-8 flex flex-wrap gap-6">
      {item.hospital_level === '三甲' && <Highlight text="三甲" />}
      {item.organization && <Highlight text={item.organization} />}
      {item.cat_name?.map((department) => (
        <TextTag key={department} text={department} />
      ))}
    </span>
    <span class="mt-10 flex items-center gap-6 text-12 text-tertiary">
      <span class={statusColours[item.status ?? ''] ?? 'text-[#1f8e3e] dark:text-[#56c271]'}>{item.status}</span>
      {item.type && <span>· {item.type}</span>}
      {item.create_time && <span>· {item.create_time}</span>}
    </span>
  </button>
);

/**
 * May stand below the component that uses it, because it is looked up at rendering, after the
 * module has been evaluated.
 */
const Highlight = ({ text }: { text: string }) => (
  <span class="px-6 py-3 rounded-4 bg-brand/10 dark:bg-brand/25 text-12 text-brand dark:text-brand-300">{text}</span>
);
