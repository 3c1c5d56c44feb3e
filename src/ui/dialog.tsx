import type { ComponentChildren } from 'preact';
import { navigator, useRoute } from '../pages/index.ts';

export type Close<T = void> = (result?: T) => void;

interface DialogRouteOptions {
  barrierColor?: string;
  /** A tap beside the dialog closes it. */
  dismissible?: boolean;
  duration?: number;
}

/** Opens a view of the caller's own as a dialog; the promise brings what it closes with. */
export function showDialogRoute<T = void>(
  build: (close: Close<T>) => ComponentChildren,
  options: DialogRouteOptions = {},
): Promise<T | null> {
  return navigator.open<T>(<DialogLayer {...options} build={build as never} />, { layer: true, transition: 'none' })
    .result;
}

function DialogLayer({
  build,
  dismissible = true,
}: DialogRouteOptions & { build: (close: Close<unknown>) => ComponentChildren }) {
  const route = useRoute();
  return (
    <div class="dialog-place">
      <div class="barrier" onClick={() => dismissible && route.close()} />
      {build(route.close)}
    </div>
  );
}

export interface AppDialogOptions {
  title?: string;
  message?: string;
  /** In place of the message. */
  content?: ComponentChildren;
  cancelText?: string;
  /** Runs after the dialog has closed. */
  onCancel?: () => unknown;
  confirmText?: string;
  /** The dialog stays open until this calls `close`; without it, confirming closes the dialog. */
  onConfirm?: (close: Close) => unknown;
  height?: number;
  dismissible?: boolean;
}

/** Asks, or tells something that must not be missed. The promise ends when the dialog closes. */
export async function showAppDialog({ dismissible, ...options }: AppDialogOptions): Promise<void> {
  await showDialogRoute((close) => <AppDialog {...options} close={close} />, { dismissible });
}

function AppDialog({
  title,
  message,
  content,
  cancelText,
  onCancel,
  confirmText = '确定',
  onConfirm,
  close,
}: AppDialogOptions & { close: Close }) {
  return (
    <div role="alertdialog" class="w-285 rounded-12 bg-surface p-24 relative">
      <h2>{title}</h2>
      {content ?? message}
      {cancelText && (
        <button
          type="button"
          onClick={() => {
            close();
            onCancel?.();
          }}
        >
          {cancelText}
        </button>
      )}
      <button type="button" onClick={() => (onConfirm ? onConfirm(close) : close())}>
        {confirmText}
      </button>
    </div>
  );
}
