import type { ComponentChildren, VNode } from 'preact';
import { useWatch } from '../pages/index.ts';
import type { AsyncValue, Source } from '../state/index.ts';

interface LoadedProps<T> {
  source: Source<AsyncValue<T>>;
  children: (value: T) => VNode | null;
}

/** For what a page can do without: takes no room while it loads, and none when it failed. */
export function WhenLoaded<T>({ source, children }: LoadedProps<T>) {
  const { data } = useWatch(source);
  return data === null ? null : children(data);
}

interface CardProps {
  title: string;
  /** At the right of the title: the time that the figures cover. */
  note?: string;
  children: ComponentChildren;
}

export const InsightCard = ({ title, note, children }: CardProps) => (
  <section class="p-15 rounded-12 bg-surface border border-second">
    <header class="mb-10 flex flex-wrap items-baseline gap-x-10">
      <h3 class="grow text-15 font-semibold leading-[1.3]">{title}</h3>
      <span class="text-12 text-tertiary">{note}</span>
    </header>
    {children}
  </section>
);
