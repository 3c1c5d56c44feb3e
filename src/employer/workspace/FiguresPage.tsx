import type { ComponentChildren } from 'preact';
import { CommonTitleBar } from '../../ui/CommonTitleBar.tsx';
import { ThemedStatusBar } from '../../ui/ThemedStatusBar.tsx';

interface Props {
  title: string;
  /** At the right end of the title's line. */
  right?: ComponentChildren;
  /** The colour behind the head. */
  class: string;
  children: ComponentChildren;
}

/** A page whose figures stand under a coloured head. */
export const FiguresPage = ({ title, right, class: colour, children }: Props) => (
  <ThemedStatusBar light>
    <main class="h-full flex flex-col bg-subtle">
      <div class={`shrink-0 text-white ${colour}`}>
        <CommonTitleBar backgroundColor="transparent" showDivider={false} withStatusBarPadding />
        <div class="px-16 flex items-center gap-12">
          <h1 class="grow min-w-0 text-26 font-bold leading-[1.3]">{title}</h1>
          {right}
        </div>
      </div>
      {children}
    </main>
  </ThemedStatusBar>
);

/** Figures of another choice than the one above them fade until the right ones are there. */
export const Figures = ({ outdated, children }: { outdated: boolean; children: ComponentChildren }) => (
  <div aria-busy={outdated} class={`transition-opacity ${outdated ? 'opacity-40' : ''}`}>
    {children}
  </div>
);

export const NoFigures = ({ class: height }: { class: string }) => (
  <p role="status" class={`${height} flex items-center justify-center text-12 text-tertiary`}>
    暂无数据
  </p>
);
