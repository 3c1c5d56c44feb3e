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
  let isConfirmed = false;
  const confirm = oneAtATime(
    () => (onConfirm ? onConfirm(close) : close()),
    (running) => {
      isConfirmed = running;
      onRunning?.(running);
    },
  );
  return {
    /** What was confirmed is under way and can't be taken back. */
    cancel() {
      if (!dialog.isTop() || isConfirmed) return;
      close();
      onCancel?.();
    },
    async confirm() {
      if (dialog.isTop()) await confirm();
    },
  };
}
