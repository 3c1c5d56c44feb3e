import type { ComponentChildren } from 'preact';
import { CommonTitleBar } from './CommonTitleBar.tsx';
import { ThemedStatusBar } from './ThemedStatusBar.tsx';

const backgrounds = { surface: 'bg-surface', subtle: 'bg-subtle', none: '' };

interface Props {
  title?: string;
  /** Buttons at the right end of the title bar. */
  right?: ComponentChildren;
  /** Instead of going back; a page that may refuse to close asks with `useBackGuard`. */
  onBack?: () => void;
  /** Another bar in place of the usual one; `null` for a page that begins with its own picture. */
  bar?: ComponentChildren;
  /** Stays in sight below the body: the button that saves. */
  bottom?: ComponentChildren;
  /** Grey behind cards and groups, plain behind text and forms, none over a picture. */
  background?: keyof typeof backgrounds;
  divider?: boolean;
  children?: ComponentChildren;
}

/** The frame of a screen. Its body scrolls when it is taller than the screen; a list as tall as the body scrolls itself. */
export function Page({ title, right, onBack, bar, bottom, background = 'surface', divider = false, children }: Props) {
  return (
    <ThemedStatusBar>
      <main class={`h-full flex flex-col pb-safe ${backgrounds[background]}`}>
        {bar !== undefined ? (
          bar
        ) : (
          <CommonTitleBar
            title={title}
            trailing={right}
            onBack={onBack}
            showDivider={divider}
            backgroundColor="transparent"
            withStatusBarPadding
          />
        )}
        <div class="flex-1 min-h-0 overflow-y-auto overscroll-y-contain">{children}</div>
        {bottom}
      </main>
    </ThemedStatusBar>
  );
}
