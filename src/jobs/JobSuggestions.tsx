import type { ComponentChildren } from 'preact';
import { Icon } from '../ui/Icon.tsx';
import { MatchedText } from './MatchedText.tsx';

interface Props<T> {
  items: readonly T[];
  typed: string;
  ignoreCase?: boolean;
  /** Stands behind a title. */
  tag?: (item: T) => ComponentChildren;
  onPick: (item: T) => void;
}

/**
 * What one may have meant to type. Each row is the row of its title, so that a tap which began before newer
 * suggestions came doesn't pick one of them.
 */
export const JobSuggestions = <T extends { id: unknown; title: string }>(props: Props<T>) => (
  <ul class="late-list">
    {props.items.map((item) => (
      <li key={`${item.id} ${item.title}`} class="ml-15 border-b-[0.5px] border-second">
        <button
          type="button"
          class="w-full min-h-52 pr-15 flex items-center gap-10 text-left text-16 active:opacity-50"
          onClick={() => props.onPick(item)}
        >
          <Icon name="search" size={16} class="text-tertiary" />
          <span class="min-w-0 truncate">
            <MatchedText text={item.title} match={props.typed} ignoreCase={props.ignoreCase} />
          </span>
          {props.tag?.(item)}
        </button>
      </li>
    ))}
  </ul>
);
