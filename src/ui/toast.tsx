import type { ComponentChildren } from 'preact';
import { valueCell } from '../state/index.ts';

export interface Overlay {
  id: number;
  group: 'text' | 'loading';
  view: ComponentChildren;
}

/** What lies above every page, dialog and sheet: texts that pass by, and the signs that work is under way. */
export const overlays = valueCell<readonly Overlay[]>([], { ofDevice: true });

let nextId = 1;

const keep = (stays: (overlay: Overlay) => boolean) => {
  const left = overlays.read().filter(stays);
  if (left.length < overlays.read().length) overlays.holder.setState(left);
};

/** Shows a view above everything until its time is over, or until the returned function closes it. */
export function showOverlay(group: Overlay['group'], view: ComponentChildren, milliseconds: number): () => void {
  const id = nextId++;
  const close = () => {
    clearTimeout(timer);
    keep((overlay) => overlay.id !== id);
  };
  const timer = setTimeout(close, milliseconds);
  overlays.holder.setState([...overlays.read(), { id, group, view }]);
  return close;
}

/** A short text low on the screen; it takes the place of the text that still stands there. */
export function showToast(text: string): () => void {
  keep((overlay) => overlay.group !== 'text');
  return showOverlay('text', <p class="toast toast-bottom">{text}</p>, 2000);
}

export const showFormToast = showToast;

export function showCenterToast(text: string): void {
  showOverlay('text', <p class="toast toast-center">{text}</p>, 2000);
}

/** A view of the caller's own in the middle of the screen. */
export const showCustomToast = (view: ComponentChildren, milliseconds = 1000): (() => void) =>
  showOverlay('text', <div class="toast-place">{view}</div>, milliseconds);

/** Covers the page for a moment only: it goes after 600 ms even when the work takes longer. */
export const showLoading = (): (() => void) =>
  showOverlay('loading', <div class="loading-cover" role="status" aria-label="加载中" />, 600);

/** For work that takes a while; close it with the returned function. */
export const showLoadingText = (caption: string): (() => void) =>
  showOverlay(
    'loading',
    <div class="loading-cover" role="status">
      {caption}
    </div>,
    30_000,
  );

/** Closes every loading overlay, whoever opened it. */
export const hideLoading = (): void => keep((overlay) => overlay.group !== 'loading');
