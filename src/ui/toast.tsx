import type { ComponentChildren } from 'preact';
import { type Entry, navigator } from '../pages/index.ts';
import { valueCell } from '../state/index.ts';
import { ActivitySpinner, Spinner } from './Spinner.tsx';

type Group = 'text' | 'loading' | 'notice';

interface Overlay {
  id: number;
  group: Group;
  view: ComponentChildren;
  /** Closed, and on its way out of sight. */
  leaving: boolean;
  /** The page, sheet or dialog that it holds: it shows while this one lies on top, and goes with it. */
  page?: Entry;
  letGo?: () => void;
}

/** What lies above every page, dialog and sheet: texts that pass by, and signs that work is under way. */
export const overlays = valueCell<readonly Overlay[]>([], { ofDevice: true });

const FADE = 160;

let nextId = 1;

function close(which: (overlay: Overlay) => boolean): void {
  const going = overlays.read().filter((overlay) => !overlay.leaving && which(overlay));
  if (going.length === 0) return;
  for (const { letGo } of going) letGo?.();
  overlays.holder.setState(overlays.read().map((one) => (going.includes(one) ? { ...one, leaving: true } : one)));
  const ids = going.map((overlay) => overlay.id);
  setTimeout(() => overlays.holder.setState(overlays.read().filter((one) => !ids.includes(one.id))), FADE);
}

interface OverlayOptions {
  /** When it goes by itself. */
  milliseconds?: number;
  /** Takes no touches and no typing while the overlay stands. */
  page?: Entry;
}

/** Shows a view above everything, until its time is over or the returned function closes it. */
export function showOverlay(group: Group, view: ComponentChildren, { milliseconds, page }: OverlayOptions = {}) {
  const id = nextId++;
  let timer: ReturnType<typeof setTimeout> | undefined;
  const closeThis = (): void => {
    clearTimeout(timer);
    close((overlay) => overlay.id === id);
  };
  if (milliseconds !== undefined) timer = setTimeout(closeThis, milliseconds);
  const letGo = page && navigator.hold(page);
  overlays.holder.setState([...overlays.read(), { id, group, view, leaving: false, page, letGo }]);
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
    { milliseconds },
  );
}

/** A view in the middle of the screen. */
export const showCustomToast = (view: ComponentChildren, milliseconds = 1000): (() => void) =>
  showOverlay('text', <div class="absolute inset-0 flex items-center justify-center">{view}</div>, {
    milliseconds,
  });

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
    { milliseconds: 600 },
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

/**
 * For work that takes a while: stands over the page in front until the returned function closes it. The page can't be
 * changed meanwhile, but it can be left, and then the sign goes too. `perform` does this, and tells how it went.
 */
export const showLoadingText = (caption: string): (() => void) =>
  showOverlay('loading', <LoadingTextView caption={caption} />, { page: navigator.top });

/** Closes every loading overlay, whoever opened it. */
export const hideLoading = (): void => close((overlay) => overlay.group === 'loading');
