import type { ComponentChildren } from 'preact';
import { useId, useMemo, useState } from 'preact/hooks';
import { useBackGuard, useRoute } from '../pages/index.ts';
import { type DialogAnswers, dialogAnswers } from './dialogAnswers.ts';
import { FocusedBox, Layer, type LayerContent, openLayer } from './layer.tsx';

interface DialogRouteOptions {
  barrierColour?: string;
  /** A tap beside the dialog closes it. */
  dismissible?: boolean;
  /** How long it takes to open, in milliseconds. */
  duration?: number;
}

/** Opens a view of the caller's own as a dialog; the promise brings what it closes with. */
export const showDialogRoute = <T = void>(
  content: LayerContent<T>,
  options: DialogRouteOptions = {},
): Promise<T | null> => openLayer<T>(<DialogRoute {...options} content={content as LayerContent<unknown>} />);

function DialogRoute({ content, ...options }: DialogRouteOptions & { content: LayerContent<unknown> }) {
  const route = useRoute();
  return <DialogFrame {...options}>{content(route.close)}</DialogFrame>;
}

const DialogFrame = ({ duration = 240, children, ...rest }: DialogRouteOptions & { children: ComponentChildren }) => (
  <Layer {...rest} class="items-center justify-center px-20 py-60">
    <div class="dialog relative max-w-full max-h-full flex flex-col" style={{ animationDuration: `${duration}ms` }}>
      {children}
    </div>
  </Layer>
);

interface AppDialogProps extends DialogAnswers {
  title?: string;
  message?: string;
  /** In place of the message. */
  content?: ComponentChildren;
  /** Without it there is no cancel button. */
  cancelText?: string;
  confirmText?: string;
  /** The least; long or large texts take more. */
  height?: number;
  /** A tap beside the dialog closes it. */
  dismissible?: boolean;
}

/** Asks, or tells what must not be missed. The promise ends when the dialog has closed. */
export const showAppDialog = async (dialog: AppDialogProps): Promise<void> =>
  void (await openLayer(<AppDialog {...dialog} />));

/** Asks before something is done; true when the person wants it. */
export async function confirmed(question: Omit<AppDialogProps, 'onCancel' | 'onConfirm'>): Promise<boolean> {
  let isWanted = false;
  const onConfirm = (close: () => void) => {
    isWanted = true;
    close();
  };
  await showAppDialog({ cancelText: '取消', ...question, onConfirm });
  return isWanted;
}

function AppDialog(dialog: AppDialogProps) {
  const { title, message, content, cancelText, confirmText = '确定', height, dismissible = true, ...answers } = dialog;
  const route = useRoute();
  const id = useId();
  const [running, setRunning] = useState(false);
  const { cancel, confirm } = useMemo(() => dialogAnswers(route, answers, setRunning), []);
  // Closing it would look as if that had been called off. Under a sign that tells of the work it can be left.
  useBackGuard(() => !running || route.isHeld());
  return (
    <DialogFrame dismissible={dismissible && !running}>
      <FocusedBox
        role="alertdialog"
        aria-labelledby={title ? `${id}title` : `${id}body`}
        aria-describedby={`${id}body`}
        class="w-285 max-w-full min-h-0 rounded-12 bg-surface text-primary overflow-hidden flex flex-col"
        style={{ minHeight: height }}
      >
        <div class="grow min-h-0 overflow-y-auto pt-24 px-24 pb-20 flex flex-col">
          <div class="my-auto text-center text-balance break-words">
            {title && (
              <h2 id={`${id}title`} class="mb-12 text-16 leading-[1.3] font-semibold">
                {title}
              </h2>
            )}
            <div id={`${id}body`} class="text-15 leading-[1.5] whitespace-pre-line">
              {content ?? message}
            </div>
          </div>
        </div>
        <div class="shrink-0 flex border-t border-second">
          {cancelText && (
            <button
              type="button"
              class="dialog-button text-secondary border-r border-second disabled:opacity-40"
              disabled={running}
              onClick={cancel}
            >
              {cancelText}
            </button>
          )}
          <button
            type="button"
            class="dialog-button text-link"
            style={{ opacity: running ? 0.4 : undefined }}
            aria-busy={running || undefined}
            onClick={confirm}
          >
            {confirmText}
          </button>
        </div>
      </FocusedBox>
    </DialogFrame>
  );
}
