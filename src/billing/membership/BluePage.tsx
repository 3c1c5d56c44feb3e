import type { ComponentChildren } from 'preact';
import { useRef } from 'preact/hooks';
import { CommonTitleBar } from '../../ui/CommonTitleBar.tsx';
import { useScrolling } from '../../ui/RefreshScrollView.tsx';
import { ThemedStatusBar } from '../../ui/ThemedStatusBar.tsx';

interface Props {
  title: string;
  /** Stays in sight below the content. */
  bottom?: ComponentChildren;
  children: ComponentChildren;
}

const BAR_IS_FULL_AT = 120;

/** The frame of what is about the membership: deep blue up to the edges, in both themes. The content begins under the title. */
export function BluePage({ title, bottom, children }: Props) {
  const scroller = useRef<HTMLDivElement>(null);
  const bar = useRef<HTMLDivElement>(null);
  useScrolling(scroller, scroller, (offset) =>
    bar.current?.style.setProperty('opacity', `${Math.min(Math.max(offset / BAR_IS_FULL_AT, 0), 1)}`),
  );
  return (
    <ThemedStatusBar light>
      <main class="relative h-full flex flex-col bg-navy">
        <div class="absolute inset-x-0 top-0 z-2 text-white">
          <div ref={bar} class="absolute inset-0 bg-navy opacity-0" />
          <div class="relative">
            <CommonTitleBar title={title} backgroundColor="transparent" showDivider={false} withStatusBarPadding />
          </div>
        </div>
        <div ref={scroller} class="flex-1 min-h-0 overflow-y-auto overscroll-y-contain">
          {children}
        </div>
        {bottom}
      </main>
    </ThemedStatusBar>
  );
}

export const underTitleBar = 'pt-[calc(env(safe-area-inset-top)+56px)]';
