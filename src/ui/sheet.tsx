import { useRoute } from '../pages/index.ts';
import { Icon } from './Icon.tsx';
import { FocusedBox, Layer, type LayerContent, openLayer } from './layer.tsx';

interface SheetOptions {
  /** What a screen reader calls the sheet. */
  label?: string;
  /** A tap above the sheet closes it. */
  dismissible?: boolean;
  /** Corners and background, where the sheet's own are not wanted. */
  class?: string;
}

/** Slides a view of the caller's own up from the bottom; the promise brings what it closes with. */
export const showModalSheet = <T = void>(content: LayerContent<T>, options: SheetOptions = {}): Promise<T | null> =>
  openLayer<T>(<SheetLayer {...options} content={content as LayerContent<unknown>} />);

function SheetLayer({
  content,
  label,
  dismissible,
  class: classes = 'rounded-t-12 bg-surface',
}: SheetOptions & { content: LayerContent<unknown> }) {
  const route = useRoute();
  return (
    <Layer dismissible={dismissible} class="flex-col justify-end pt-[calc(env(safe-area-inset-top)+44px)]">
      <FocusedBox
        role="dialog"
        aria-label={label}
        class={`sheet min-h-0 max-h-full flex flex-col overflow-hidden text-primary ${classes}`}
      >
        <div class="min-h-0 flex flex-col overflow-y-auto overscroll-contain pb-safe">{content(route.close)}</div>
      </FocusedBox>
    </Layer>
  );
}

/** A sheet with its title and a close button above the content; an empty title leaves both out. */
export const showTitledBottomSheet = <T = void>(content: LayerContent<T>, title = ''): Promise<T | null> =>
  showModalSheet<T>(
    (close) => (
      <>
        {title && (
          <header class="shrink-0 sticky top-0 z-10 min-h-52 pl-15 flex items-center bg-surface">
            <h2 class="grow min-w-0 truncate text-18 font-semibold leading-[1.3]">{title}</h2>
            <button
              type="button"
              aria-label="关闭"
              class="size-50 grid place-items-center text-tertiary"
              onClick={() => close()}
            >
              <Icon name="close" />
            </button>
          </header>
        )}
        {content(close)}
      </>
    ),
    { label: title || undefined },
  );

interface SheetAction {
  label: string;
  onClick: () => unknown;
  /** For what can't be undone. */
  danger?: boolean;
}

/** A list of actions above "取消"; the sheet closes before the chosen one runs. */
export async function showBottomActionSheet(actions: readonly SheetAction[], cancelText = '取消'): Promise<void> {
  const list: LayerContent<SheetAction> = (close) => (
    <>
      {actions.map((action) => (
        <button
          key={action.label}
          type="button"
          class={`sheet-row border-b border-second ${action.danger ? 'text-error' : ''}`}
          onClick={() => close(action)}
        >
          {action.label}
        </button>
      ))}
      <div class="h-8 shrink-0 bg-subtle" />
      <button type="button" class="sheet-row text-secondary" onClick={() => close()}>
        {cancelText}
      </button>
    </>
  );
  const chosen = await showModalSheet(list, { label: '请选择' });
  await chosen?.onClick();
}
