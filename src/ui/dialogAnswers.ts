import { oneAtATime } from './oneAtATime.ts';

export interface DialogAnswers {
  /** Runs after the dialog has closed. */
  onCancel?: () => unknown;
  /** The dialog stays open until this calls `close`; without it, confirming closes the dialog. */
  onConfirm?: (close: () => void) => unknown;
}

interface Dialog {
  close(): void;
  /** Not closed yet, and nothing lies above it. */
  isTop(): boolean;
}

/** What the two buttons of a dialog do. */
export function dialogAnswers(
  dialog: Dialog,
  { onCancel, onConfirm }: DialogAnswers,
  onRunning?: (running: boolean) => void,
) {
  const close = () => dialog.close();
  const confirm = oneAtATime(() => (onConfirm ? onConfirm(close) : close()), onRunning);
  return {
    cancel() {
      if (!dialog.isTop()) return;
      close();
      onCancel?.();
    },
    async confirm() {
      if (dialog.isTop()) await confirm();
    },
  };
}
