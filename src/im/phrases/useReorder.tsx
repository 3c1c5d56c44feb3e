import { useRef } from 'preact/hooks';
import { Icon } from '../../ui/Icon.tsx';

type Move = (from: number, to: number) => unknown;

/** Lets the rows of a list be dragged into another order: the others make room under the finger. */
export function useReorder(onMove: Move) {
  const ref = useRef<HTMLUListElement>(null);

  const drag = (event: PointerEvent, from: number) => {
    const rows = [...(ref.current?.children ?? [])] as HTMLElement[];
    const handle = event.currentTarget as HTMLElement;
    const dragged = rows[from];
    if (!dragged || !event.isPrimary) return;
    handle.setPointerCapture(event.pointerId);
    const scroller = ref.current?.closest('.overflow-y-auto');
    const scrolledAtStart = scroller?.scrollTop ?? 0;
    const boxOf = (row: HTMLElement) => ({ top: row.offsetTop, height: row.offsetHeight });
    const boxes = rows.map(boxOf);
    const own = boxOf(dragged);
    let to = from;
    let pointer = event.clientY;

    const place = () => {
      const distance = pointer - event.clientY + (scroller?.scrollTop ?? 0) - scrolledAtStart;
      const middle = own.top + own.height / 2 + distance;
      to = boxes.filter(({ top, height }, i) => i !== from && top + height / 2 < middle).length;
      rows.forEach((row, i) => {
        const stepsAside = i < from ? i >= to : i <= to;
        const aside = stepsAside ? (i < from ? own.height : -own.height) : 0;
        row.style.transform = `translateY(${i === from ? distance : aside}px)`;
        row.style.transition = i === from ? '' : 'transform 160ms';
      });
    };
    // Near an end of the screen the list goes on by itself.
    const timer = setInterval(() => {
      const frame = scroller?.getBoundingClientRect();
      if (!frame) return;
      const step = pointer < frame.top + 50 ? -8 : pointer > frame.bottom - 50 ? 8 : 0;
      if (step) {
        scroller?.scrollBy(0, step);
        place();
      }
    }, 16);
    const move = ({ clientY }: PointerEvent) => {
      pointer = clientY;
      place();
    };
    const end = ({ type }: Event) => {
      clearInterval(timer);
      handle.removeEventListener('pointermove', move);
      for (const row of rows) row.removeAttribute('style');
      if (type === 'pointerup' && to !== from) onMove(from, to);
    };
    dragged.style.zIndex = '1';
    dragged.style.position = 'relative';
    dragged.style.boxShadow = '0 4px 20px rgb(0 0 0 / 0.15)';
    handle.addEventListener('pointermove', move);
    handle.addEventListener('pointerup', end, { once: true });
    handle.addEventListener('pointercancel', end, { once: true });
  };
  return { ref, drag, onMove };
}

interface HandleProps {
  list: ReturnType<typeof useReorder>;
  index: number;
  count: number;
}

/** The part of a row by which it is dragged; the arrow keys move it too. */
export const DragHandle = ({ list, index, count }: HandleProps) => (
  <button
    type="button"
    aria-label={`第${index + 1}条，共${count}条，拖动排序`}
    class="size-50 shrink-0 grid place-items-center text-tertiary touch-none"
    onPointerDown={(event) => list.drag(event, index)}
    onKeyDown={({ key }) => {
      if (key === 'ArrowUp' && index > 0) list.onMove(index, index - 1);
      if (key === 'ArrowDown' && index < count - 1) list.onMove(index, index + 1);
    }}
  >
    <Icon name="drag" size={20} />
  </button>
);
