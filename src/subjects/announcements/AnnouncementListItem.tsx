/*
 * Draws an announcement as a card that leads to its detail page, with an optional second button in
 * the corner. AnnouncementListItem fills in the card for plain lists, while other callers can pass
 * their own lead, staffing text and action to AnnouncementCard. Nothing is kept here: what is
 * shown follows from the item and the props. Missing tags, type and date leave no empty element
 * behind.
 */
import type { ComponentChildren } from 'preact';
import { pushLocation } from '../../pages/index.ts';
import type { AnnouncementItem } from '../../records/announcements.ts';
import { Icon, type IconName } from '../../ui/Icon.tsx';
import { SmallTagBadge } from '../../ui/SmallTagBadge.tsx';
import { TextTag } from '../../ui/TextTag.tsx';

/**
 * A status that isn't listed, or is null, falls back to `text-good` in the card.
 */
const statusColours: Record<string, string> = { 即将开始: 'text-accent', 已截止: 'text-tertiary' };

/**
 * The corner button is a sibling of the large one, because buttons may not be nested; `pr-44`
 * keeps the text clear of it.
 */
interface CardProps {
  item: AnnouncementItem;
  /** In front of the title; "推荐" for those that are recommended. */
  lead?: ComponentChildren;
  /** How the posts are filled, when the card tells it. */
  staffing?: string | null;
  /** A small button in the corner. */
  action?: { icon: IconName; label: string; onClick: () => unknown };
  /**
   * Goes on the article. The large button inherits its corner radius, so a rounding given here
   * also shapes the pressed background.
   */
  class?: string;
}

/** What every list tells of an announcement. */
export const AnnouncementCard = ({ item, lead, staffing, action, class: classes = '' }: CardProps) => (
  <article class={`relative bg-surface ${classes}`}>
    <button
      type="button"
      class={`block w-full p-15 text-left rounded-[inherit] active:bg-second ${action ? 'pr-44' : ''}`}
      onClick={() => item.id && void pushLocation('/gongzhao/detail', item.id)}
    >
      <span class="text-16 font-semibold leading-[1.4] line-clamp-2 break-words">
        {lead ?? (item.rmd === 1 && <SmallTagBadge text="推荐" />)} {item.title}
      </span>
      <span class="mt-8 flex flex-wrap gap-6">
        {item.hospital_level === '三甲' && <Highlight text="三甲" />}
        {staffing && <Highlight text={staffing} />}
        {item.cat_name?.map((department) => (
          <TextTag key={department} text={department} />
        ))}
      </span>
      <span class="mt-10 flex flex-wrap items-center gap-x-6 text-12 text-tertiary *:whitespace-nowrap *:not-last:after:content-['_·']">
        <span class={statusColours[item.status ?? ''] ?? 'text-good'}>{item.status}</span>
        {item.type && <span>{item.type}</span>}
        {item.create_time && <span>{item.create_time}</span>}
      </span>
    </button>
    {action && (
      <button
        type="button"
        aria-label={action.label}
        class="absolute top-0 right-0 size-48 grid place-items-center text-tertiary active:opacity-40"
        onClick={() => void action.onClick()}
      >
        <Icon name={action.icon} size={18} />
      </button>
    )}
  </article>
);

interface Props {
  /**
   * An item whose `id` is null or 0 is still drawn, but pressing it opens nothing.
   */
  item: AnnouncementItem;
  /** Offers what can be done with it. */
  onMore?: (item: AnnouncementItem) => unknown;
}

/** An announcement in the lists of several rooms. */
export const AnnouncementListItem = ({ item, onMore }: Props) => (
  <AnnouncementCard
    item={item}
    staffing={item.organization}
    action={onMore && { icon: 'more', label: '更多操作', onClick: () => onMore(item) }}
    class="mx-12 mt-10 rounded-12"
  />
);

/**
 * A span, since it stands inside a button, where block elements aren't allowed. AnnouncementCard
 * may use it before this line because it is looked up only when rendering.
 */
const Highlight = ({ text }: { text: string }) => (
  <span class="px-6 py-3 rounded-4 bg-tint text-12 text-link">{text}</span>
);
