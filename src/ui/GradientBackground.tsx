import type { ComponentChildren } from 'preact';
import { ThemedStatusBar } from './ThemedStatusBar.tsx';

interface Props {
  children: ComponentChildren;
  /** A tint over the whole page in place of the light at its top. */
  variant?: number;
}

/** The page that begins with a breath of colour; plain in the dark. */
export function GradientBackground({ children, variant }: Props) {
  return (
    <ThemedStatusBar>
      <div class={`h-full ${variant === undefined ? 'glow-background' : 'tint-background'}`}>{children}</div>
    </ThemedStatusBar>
  );
}
