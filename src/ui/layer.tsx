import type { ComponentChildren, CSSProperties } from 'preact';
import { useLayoutEffect, useRef } from 'preact/hooks';
import { navigator, useRoute } from '../pages/index.ts';

export type Close<T = void> = (result?: T) => void;

/** A dialog's or sheet's content: `close` closes just this one, and hands over its result. */
export type LayerContent<T = void> = (close: Close<T>) => ComponentChildren;

interface Props {
  children: ComponentChildren;
  class: string;
  barrierColour?: string;
  /** A tap beside the content closes it. */
  dismissible?: boolean;
}

/** What dialogs and sheets share: the page below stays in sight behind a barrier. */
export function Layer({ children, class: classes, barrierColour = 'rgb(0 0 0 / 0.45)', dismissible = true }: Props) {
  const route = useRoute();
  const dismiss = () => dismissible && route.close();
  return (
    <div
      class={`absolute inset-0 flex ${classes}`}
      onKeyDown={(event) => {
        if (event.key === 'Escape') dismiss();
      }}
    >
      <div class="barrier" style={{ background: barrierColour }} onClick={dismiss} />
      {children}
    </div>
  );
}

interface BoxProps {
  role: 'dialog' | 'alertdialog';
  label?: string;
  /** Ids of the elements that name and describe it. */
  labelledBy?: string;
  describedBy?: string;
  class: string;
  style?: CSSProperties;
  children: ComponentChildren;
}

/** Takes the focus when it opens, so that a screen reader and the keyboard go on inside it. */
export function FocusedBox({ role, label, labelledBy, describedBy, class: classes, style, children }: BoxProps) {
  const box = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    if (!box.current?.contains(document.activeElement)) box.current?.focus({ preventScroll: true });
  }, []);
  return (
    <div
      ref={box}
      role={role}
      tabIndex={-1}
      aria-label={label}
      aria-labelledby={labelledBy}
      aria-describedby={describedBy}
      class={`relative outline-none ${classes}`}
      style={style}
    >
      {children}
    </div>
  );
}

export const openLayer = <T,>(view: ComponentChildren): Promise<T | null> =>
  navigator.open<T>(view, { layer: true, transition: 'none' }).result;
