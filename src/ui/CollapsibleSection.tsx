/*
 * Keeps its own open or closed state and toggles it from a header button. The content is rendered
 * only while open, so closing unmounts it and loses any state its components hold.
 */
import type { ComponentChildren } from 'preact';
import { useState } from 'preact/hooks';
import { Icon } from './Icon.tsx';

interface Props {
  title: string;
  /**
   * Sits inside the header button, so a click on it also toggles the section unless it stops the
   * event.
   */
  trailing?: ComponentChildren;
  expanded?: boolean;
  children: ComponentChildren;
}

/** A header that shows and hides what stands below it. */
export function CollapsibleSection({ title, trailing, expanded: atFirst = true, children }: Props) {
  // The prop counts only at the first render; later changes to it don't move the section.
  const [expanded, setExpanded] = useState(atFirst);
  return (
    <section class="mx-20 pb-10 border-b border-second">
      <button
        type="button"
        aria-expanded={expanded}
        class="w-full min-h-48 flex items-center gap-8 text-left"
        onClick={() => setExpanded(!expanded)}
      >
        <h2 class="grow min-w-0 text-16 font-semibold">{title}</h2>
        {trailing}
        <Icon
          name="chevronRight"
          class={`text-tertiary transition-transform duration-200 ${expanded ? 'rotate-90' : ''}`}
        />
      </button>
      {expanded && <div class="pb-10">{children}</div>}
    </section>
  );
}
