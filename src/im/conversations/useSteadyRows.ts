import { useLayoutEffect, useRef, useState } from 'preact/hooks';
import { RefreshController } from '../../ui/RefreshController.ts';
import type { ImConversation } from '../records.ts';

/**
 * A conversation with news moves to the top of the list and pushes the others down. Whoever reads further down keeps
 * the same rows under the finger: the list scrolls along. All rows have one height.
 */
export function useSteadyRows(conversations: readonly ImConversation[]): RefreshController {
  const [controller] = useState(() => new RefreshController());
  const before = useRef(conversations);
  useLayoutEffect(() => {
    const [frame, last] = [controller.scroller, before.current];
    before.current = conversations;
    const rowHeight = frame?.querySelector<HTMLElement>('[data-conversation]')?.offsetHeight;
    if (!frame || !rowHeight || last === conversations || frame.scrollTop < rowHeight) return;
    const first = Math.floor(frame.scrollTop / rowHeight);
    const places = new Map(conversations.map(({ conv_id }, place) => [conv_id, place]));
    for (const [i, { conv_id, updated_at }] of last.slice(first).entries()) {
      const now = places.get(conv_id);
      if (now === undefined || conversations[now]?.updated_at !== updated_at) continue;
      const moved = now - first - i;
      if (moved !== 0) frame.scrollTop += moved * rowHeight;
      return;
    }
  }, [conversations]);
  return controller;
}
