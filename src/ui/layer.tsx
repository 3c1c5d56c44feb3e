import type { ComponentChildren, HTMLAttributes } from 'preact';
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

/** Takes the focus when it opens, so that a screen reader and the keyboard go on inside it. */
export function FocusedBox({ class: classes, ...rest }: HTMLAttributes<HTMLDivElement>) {
  const box = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    if (!box.current?.contains(document.activeElement)) box.current?.focus({ preventScroll: true });
  }, []);
  return <div ref={box} tabIndex={-1} class={`relative outline-none ${classes}`} {...rest} />;
}

export const openLayer = <T,>(view: ComponentChildren): Promise<T | null> =>
  navigator.open<T>(view, { layer: true, transition: 'none' }).result;
