import type { RefObject } from 'preact';
import { useLayoutEffect, useRef } from 'preact/hooks';

/** What is picked in a list shows above it and pushes it down: the rows stay under the thumb all the same. */
export function useSteadyScroll(list: RefObject<HTMLElement | null>): void {
  const drawnAt = useRef<number | null>(null);
  useLayoutEffect(() => {
    if (!list.current) return;
    const { offsetTop } = list.current;
    const wasTapped = list.current.contains(document.activeElement);
    if (wasTapped && drawnAt.current !== null) list.current.scrollTop += offsetTop - drawnAt.current;
    drawnAt.current = offsetTop;
  });
}
