import { useLayoutEffect, useRef } from 'preact/hooks';

interface Props {
  /** One that holds what was chosen before stays coloured. */
  groups: readonly { readonly label: string; readonly count?: number; readonly isChosen?: boolean }[];
  index: number;
  onTap: (index: number) => void;
  /** Begins with its first row, whichever is marked. */
  opensAtTop?: boolean;
}

/** The left third of a picker: what its right side shows is marked, and how much is picked in each. */
export function GroupColumn({ groups, index, onTap, opensAtTop = false }: Props) {
  const column = useRef<HTMLElement>(null);
  const opened = useRef(!opensAtTop);

  useLayoutEffect(() => {
    const row = column.current?.children[index];
    if (opened.current && column.current && row instanceof HTMLElement) bringIntoSight(column.current, row);
    opened.current = true;
  }, [index]);

  return (
    <nav ref={column} class="relative w-1/3 shrink-0 overflow-y-auto overscroll-contain no-scrollbar bg-subtle">
      {groups.map(({ label, count = 0, isChosen }, i) => (
        <button
          key={i}
          type="button"
          aria-current={i === index || undefined}
          class={`relative w-full min-h-52 pl-16 pr-8 py-8 flex items-center gap-4 text-left text-14 leading-[1.3] ${
            i === index ? 'bg-surface font-semibold text-link' : `active:bg-second ${isChosen ? 'text-link' : ''}`
          }`}
          onClick={() => onTap(i)}
        >
          {i === index && <span class="absolute left-0 w-4 h-20 rounded-r-2 bg-brand" />}
          <span class="grow min-w-0 line-clamp-2 break-words">{label}</span>
          {count > 0 && (
            <span class="shrink-0 min-w-16 h-16 px-4 flex items-center justify-center rounded-8 bg-brand text-10 font-medium leading-none text-white">
              <span class="sr-only">已选</span>
              {count}
            </span>
          )}
        </button>
      ))}
    </nav>
  );
}

/** `scrollIntoView` would also move the page that is still sliding in. */
function bringIntoSight(column: HTMLElement, { offsetTop, offsetHeight }: HTMLElement) {
  const { scrollTop, clientHeight } = column;
  if (offsetTop >= scrollTop && offsetTop + offsetHeight <= scrollTop + clientHeight) return;
  column.scrollTop = offsetTop - (clientHeight - offsetHeight) / 2;
}
