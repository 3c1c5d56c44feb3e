import type { ComponentChildren } from 'preact';
import { useRef } from 'preact/hooks';

interface Action {
  label: string;
  class: string;
  onClick: () => unknown;
}

interface Props {
  actions: readonly Action[];
  /** A tap on the content, while no actions are in sight. */
  onTap: () => unknown;
  children: ComponentChildren;
}

/** One row at a time shows its actions. */
let opened: HTMLElement | null = null;

const show = (row: HTMLElement | null, actions: boolean) =>
  row?.scrollTo({ left: actions ? row.scrollWidth : 0, behavior: 'smooth' });

/** A row that a finger draws aside, or holds, to find what can be done with it. The browser's own scrolling moves it. */
export function SwipeActions({ actions, onTap, children }: Props) {
  const row = useRef<HTMLDivElement>(null);
  const isOpen = () => (row.current?.scrollLeft ?? 0) > 8;

  const moved = () => {
    if (!isOpen() || opened === row.current) return;
    show(opened, false);
    opened = row.current;
  };
  const held = (event: MouseEvent) => {
    event.preventDefault();
    show(row.current, !isOpen());
  };
  /** Whoever goes through the list with keys opens each row on the way. */
  const left = ({ relatedTarget }: FocusEvent) => {
    if (!row.current?.contains(relatedTarget as Node | null)) show(row.current, false);
  };
  return (
    <div
      ref={row}
      class="flex overflow-x-auto overflow-y-hidden snap-x snap-mandatory no-scrollbar"
      onScroll={moved}
      onContextMenu={held}
      onFocusOut={left}
    >
      <button
        type="button"
        class="w-full shrink-0 snap-start text-left active:bg-second"
        onClick={() => (isOpen() ? show(row.current, false) : onTap())}
      >
        {children}
      </button>
      {/* Whole pixels: only a row that is drawn aside to its very end hands the finger on to the tabs around it. */}
      <div class="w-124 shrink-0 snap-end flex">
        {actions.map(({ label, class: look, onClick }) => (
          <button
            key={label}
            type="button"
            class={`grow basis-0 text-13 active:opacity-60 ${look}`}
            onClick={() => {
              show(row.current, false);
              onClick();
            }}
          >
            {label}
          </button>
        ))}
      </div>
    </div>
  );
}
