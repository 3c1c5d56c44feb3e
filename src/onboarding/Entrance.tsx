/*
 * Plays an entry animation on a div around its children: the kind picks keyframes and timing from
 * a fixed table, and the div's own animate call runs them.
 */
import type { ComponentChildren } from 'preact';
import { useRef } from 'preact/hooks';
import { useSetUp } from '../pages/index.ts';

const from = 'translateY(100px)';

/**
 * Each list ends in an empty keyframe, so the browser animates towards the element's own style and
 * no end position has to be written down.
 */
const movements = {
  /** A form fades in as it rises. */
  form: [[{ opacity: 0.5, transform: from }, {}], { duration: 400, easing: 'cubic-bezier(0.42, 0, 0.58, 1)' }],
  /** A question only rises. */
  question: [[{ transform: from }, {}], { duration: 1000, easing: 'cubic-bezier(0.4, 0, 0.2, 1)' }],
  /** What follows from an answer. */
  followUp: [
    [{ opacity: 0, transform: 'translateY(40px)' }, {}],
    { duration: 300, easing: 'cubic-bezier(0, 0, 0, 1)' },
  ],
} as const satisfies Record<string, readonly [readonly Keyframe[], KeyframeAnimationOptions]>;

interface Props {
  kind: keyof typeof movements;
  class?: string;
  children: ComponentChildren;
}

/** Moves its content into place once. */
export function Entrance({ kind, class: classes, children }: Props) {
  const box = useRef<HTMLDivElement>(null);
  useSetUp(() => {
    const [frames, timing] = movements[kind];
    // With reduced motion asked for, the content simply stands in place.
    if (!matchMedia('(prefers-reduced-motion: reduce)').matches) box.current?.animate([...frames], timing);
  });
  return (
    <div ref={box} class={classes}>
      {children}
    </div>
  );
}
