import type { ComponentChildren } from 'preact';
import { useLayoutEffect, useRef } from 'preact/hooks';
import { AnalyticsTracker } from '../../net/index.ts';
import type { JsonMap } from '../../records/index.ts';

const LOOK = 1000;
const LEAST_PART = 0.5;

const seenBy = new WeakMap<Element, (half: boolean) => void>();
let eye: IntersectionObserver | undefined;

/** One observer serves every card of every list. */
function observe(card: Element, onChange: (half: boolean) => void): () => void {
  eye ??= new IntersectionObserver(
    (changes) => {
      for (const { target, intersectionRatio } of changes) seenBy.get(target)?.(intersectionRatio >= LEAST_PART);
    },
    { threshold: LEAST_PART },
  );
  seenBy.set(card, onChange);
  eye.observe(card);
  return () => {
    seenBy.delete(card);
    eye?.unobserve(card);
  };
}

/** Runs once, when at least half of the card has been in sight for a second; another key begins anew. */
function useImpression(key: unknown, run: () => void) {
  const card = useRef<HTMLDivElement>(null);
  const newest = useRef(run);
  newest.current = run;
  useLayoutEffect(() => {
    const element = card.current;
    if (!element) return;
    let timer: ReturnType<typeof setTimeout> | undefined;
    const look = () => {
      // Under another page or in another tab it still has its place, but nobody sees it.
      if (document.hidden || getComputedStyle(element).visibility === 'hidden') {
        timer = setTimeout(look, LOOK);
        return;
      }
      stop();
      newest.current();
    };
    const stop = observe(element, (half) => {
      clearTimeout(timer);
      if (half) timer = setTimeout(look, LOOK);
    });
    return () => {
      clearTimeout(timer);
      stop();
    };
  }, [key]);
  return card;
}

interface Props {
  jobId: number | null | undefined;
  /** Where the card stands: they go with the event, and their keys win. */
  extraProperties?: JsonMap;
  children: ComponentChildren;
}

/** Around a job card: reports that somebody has seen it. */
export function JobImpressionTracker({ jobId, extraProperties, children }: Props): ComponentChildren {
  const card = useImpression(jobId, () => {
    AnalyticsTracker.track('job_impression', { job_id: jobId, is_ad: 0, ...extraProperties });
  });
  return jobId && jobId > 0 ? <div ref={card}>{children}</div> : children;
}
