import type { ComponentChildren } from 'preact';
import { valueCell } from '../state/index.ts';
import { ActivitySpinner, Spinner } from './Spinner.tsx';

type Group = 'text' | 'loading' | 'notice';

interface Overlay {
  id: number;
  group: Group;
  view: ComponentChildren;
  /** Closed, and on its way out of sight. */
  leaving: boolean;
}

/** What lies above every page, dialog and sheet: texts that pass by, and signs that work is under way. */
export const overlays = valueCell<readonly Overlay[]>([], { ofDevice: true });

const FADE = 160;

let nextId = 1;

function close(which: (overlay: Overlay) => boolean): void {
  const going = overlays.read().filter((overlay) => !overlay.leaving && which(overlay));
  if (going.length === 0) return;
  overlays.holder.setState(overlays.read().map((one) => (going.includes(one) ? { ...one, leaving: true } : one)));
  const ids = going.map((overlay) => overlay.id);
  setTimeout(() => overlays.holder.setState(overlays.read().filter((one) => !ids.includes(one.id))), FADE);
}

/** Shows a view above everything, until its time is over or the returned function closes it. */
export function showOverlay(group: Group, view: ComponentChildren, milliseconds?: number): () => void {
  const id = nextId++;
  let timer: ReturnType<typeof setTimeout> | undefined;
  const closeThis = () => {
    clearTimeout(timer);
    close((overlay) => overlay.id === id);
  };
  if (milliseconds !== undefined) timer = setTimeout(closeThis, milliseconds);
  overlays.holder.setState([...overlays.read(), { id, group, view, leaving: false }]);
  return closeThis;
}

/** A short text low on the screen; it takes the place of every text that still stands there. */
export function showToast(text: string, milliseconds = 2000): () => void {
  close((overlay) => overlay.group === 'text');
  return showOverlay(
    'text',
    <div class="absolute inset-x-0 top-[90%] -translate-y-[90%] flex justify-center">
      <p class="toast px-15 py-10">{text}</p>
    </div>,
    milliseconds,
  );
}

/** A view in the middle of the screen. */
export const showCustomToast = (view: ComponentChildren, milliseconds = 1000): (() => void) =>
  showOverlay('text', <div class="absolute inset-0 flex items-center justify-center">{view}</div>, milliseconds);

export function showCenterToast(text: string): void {
  showCustomToast(<p class="toast rounded-6 px-32 py-15">{text}</p>, 2000);
}

/** Keeps touches off the page for a moment: it goes after 600 ms even when the work takes longer. */
export const showLoading = (): (() => void) =>
  showOverlay(
    'loading',
    <div class="absolute inset-0 flex items-center justify-center pointer-events-auto">
      <Spinner size={36} />
    </div>,
    600,
  );

function LoadingTextView({ caption }: { caption: string }) {
  return (
    <div class="absolute inset-0 flex items-center justify-center pointer-events-auto bg-black/26">
      <div class="min-w-100 min-h-100 max-w-240 p-12 rounded-8 bg-black/50 text-white text-13 text-center flex flex-col items-center justify-center gap-10">
        <ActivitySpinner />
        {caption && <p>{caption}</p>}
      </div>
    </div>
  );
}

/** For work that takes a while; the returned function closes it, at the latest it goes when its time is over. */
export const showLoadingText = (caption: string, milliseconds = 30_000): (() => void) =>
  showOverlay('loading', <LoadingTextView caption={caption} />, milliseconds);

/** Closes every loading overlay, whoever opened it. */
export const hideLoading = (): void => close((overlay) => overlay.group === 'loading');
