import type { ComponentChildren } from 'preact';
import { goToLocation, navigator } from '../pages/index.ts';
import { Icon } from './Icon.tsx';

interface Props {
  title?: string;
  /** Stands in the middle instead of the title. */
  titleView?: ComponentChildren;
  /** The title view takes all the room beside the buttons, as a search field does. */
  titleFills?: boolean;
  /** Stands at the left instead of the back button; `null` leaves the place empty. */
  leading?: ComponentChildren;
  trailing?: ComponentChildren;
  /** Instead of going back. */
  onBack?: () => void;
  showDivider?: boolean;
  withStatusBarPadding?: boolean;
  backgroundColor?: string;
  titleColor?: string;
  backIconColor?: string;
}

/** What the phone's back key does; a first page that was opened by its address leads to the start. */
const goBack = () => {
  if (!navigator.back()) goToLocation('/');
};

export function CommonTitleBar(props: Props) {
  const { title, titleView, titleFills, leading, trailing, onBack = goBack, withStatusBarPadding } = props;
  const { showDivider = true } = props;
  const side = titleFills ? '' : 'min-w-75';
  return (
    <header
      class={`shrink-0 ${withStatusBarPadding ? 'pt-safe' : ''} ${showDivider ? 'border-b-[0.5px] border-second' : ''}`}
      style={{ background: props.backgroundColor ?? 'var(--color-surface)' }}
    >
      <div class="h-56 flex items-center">
        <div class={`h-56 ${side} flex items-center`}>
          {leading !== undefined ? (
            leading
          ) : (
            <button
              type="button"
              aria-label="返回"
              class={`${titleFills ? 'w-48' : 'w-75'} h-56 pl-15 flex items-center active:opacity-40`}
              style={{ color: props.backIconColor }}
              onClick={onBack}
            >
              <Icon name="back" size={24} />
            </button>
          )}
        </div>
        <div class="flex-1 min-w-0 text-center" style={{ color: props.titleColor }}>
          {titleView ?? (title && <h1 class="truncate text-18 font-semibold leading-[1.3]">{title}</h1>)}
        </div>
        <div class={`h-56 ${side} flex items-center justify-end`}>{trailing}</div>
      </div>
    </header>
  );
}
