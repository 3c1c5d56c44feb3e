import type { ComponentChildren } from 'preact';
import { navigator, useRoute } from '../pages/index.ts';
import type { Close } from './dialog.tsx';
import { Icon } from './Icon.tsx';

type Build<T> = (close: Close<T>) => ComponentChildren;

/** Slides a view of the caller's own up from the bottom; the promise brings what it closes with. */
export function showModalSheet<T = void>(
  build: Build<T>,
  options: { dismissible?: boolean; label?: string } = {},
): Promise<T | null> {
  return navigator.open<T>(<SheetLayer {...options} build={build as never} />, { layer: true, transition: 'none' })
    .result;
}

function SheetLayer({
  build,
  dismissible = true,
  label,
}: {
  build: Build<unknown>;
  dismissible?: boolean;
  label?: string;
}) {
  const route = useRoute();
  return (
    <div class="sheet-place">
      <div class="barrier" onClick={() => dismissible && route.close()} />
      <div class="sheet" role="dialog" aria-label={label}>
        {build(route.close)}
      </div>
    </div>
  );
}

/** A sheet with a header and a close button; an empty title leaves the header out. */
export async function showTitledBottomSheet(build: Build<void>, title = ''): Promise<void> {
  await showModalSheet<void>(
    (close) => (
      <>
        {title && (
          <header class="h-52 flex items-center pl-15">
            <h2 class="grow">{title}</h2>
            <button type="button" aria-label="关闭" class="size-50" onClick={() => close()}>
              <Icon name="close" />
            </button>
          </header>
        )}
        {build(close)}
      </>
    ),
    { label: title },
  );
}

export interface SheetAction {
  label: string;
  onClick: () => unknown;
  /** For what can't be undone. */
  danger?: boolean;
}

/** A list of actions and "取消"; the sheet closes before the chosen one runs. */
export async function showBottomActionSheet(actions: readonly SheetAction[], cancelText = '取消'): Promise<void> {
  const chosen = await showModalSheet<SheetAction>((close) => (
    <div class="pb-safe bg-surface">
      {actions.map((action) => (
        <button key={action.label} type="button" class="w-full h-50" onClick={() => close(action)}>
          {action.label}
        </button>
      ))}
      <button type="button" class="w-full h-50" onClick={() => close()}>
        {cancelText}
      </button>
    </div>
  ));
  await chosen?.onClick();
}
