import type { ComponentChildren } from 'preact';
import { useLayoutEffect, useRef } from 'preact/hooks';
import { useWatch } from '../pages/index.ts';
import type { Provider } from '../state/index.ts';
import { GroupColumn } from './GroupColumn.tsx';
import { useSteadyScroll } from './useSteadyScroll.ts';

interface Props {
  groups: readonly { readonly label: string; readonly count?: number }[];
  /** One for each group. */
  sections: readonly ComponentChildren[];
  /** Which group is marked. */
  index: Provider<number>;
  /** Scrolling through the sections moves the mark; otherwise only a tap does. */
  followsScroll?: boolean;
  /** Begins with the first section, whichever group is marked. */
  opensAtTop?: boolean;
}

/** Groups at the left, all their entries in one list at the right: a tap on a group jumps to its section. */
export function GroupedColumns({ groups, sections, index, followsScroll = false, opensAtTop = false }: Props) {
  const list = useRef<HTMLDivElement>(null);
  const sectionAt = (place: number) => list.current?.children[place] as HTMLElement | undefined;

  const jumpTo = (place: number) => {
    if (list.current) list.current.scrollTop = sectionAt(place)?.offsetTop ?? 0;
  };
  useLayoutEffect(() => {
    if (!opensAtTop) jumpTo(index.read());
  }, []);
  useSteadyScroll(list);

  const markVisible = () => {
    const { scrollTop = 0 } = list.current ?? {};
    let first = 0;
    while ((sectionAt(first + 1)?.offsetTop ?? Number.POSITIVE_INFINITY) <= scrollTop + 1) first++;
    index.holder.setState(first);
  };

  return (
    <div class="h-full flex">
      <Groups groups={groups} index={index} opensAtTop={opensAtTop} onTap={jumpTo} />
      <div
        ref={list}
        class="relative grow min-w-0 overflow-y-auto overscroll-contain"
        onScroll={followsScroll ? markVisible : undefined}
      >
        {sections.map((section, i) => (
          // The last one is as high as the list, so that each can stand at its top.
          <section key={i} class="px-15 pb-10 last:min-h-full">
            {section}
          </section>
        ))}
      </div>
    </div>
  );
}

/** Draws itself when the mark moves, so that the hundreds of entries beside it need not. */
function Groups({ groups, index, opensAtTop, onTap }: Omit<Props, 'sections'> & { onTap: (place: number) => void }) {
  const marked = useWatch(index);
  const tap = (place: number) => {
    index.holder.setState(place);
    onTap(place);
  };
  return <GroupColumn groups={groups} index={marked} opensAtTop={opensAtTop} onTap={tap} />;
}
