import type { ComponentChildren } from 'preact';
import { useRoute } from '../pages/index.ts';
import { CommonTitleBar } from './CommonTitleBar.tsx';
import { Icon } from './Icon.tsx';
import { Page } from './Page.tsx';

interface Props {
  title: string;
  /** How many choices are made. */
  count?: number;
  onClear?: () => void;
  /** Without it a tap on a choice closes the page, and there are no buttons. */
  onConfirm?: () => void;
  children: ComponentChildren;
}

/** What narrows a list: slides up above it, and the cross leaves everything as it was. */
export function FilterPage({ title, count = 0, onClear, onConfirm, children }: Props) {
  const route = useRoute();
  const close = (
    <button type="button" aria-label="关闭" class="w-75 h-56 pl-15 flex items-center" onClick={() => route.close()}>
      <Icon name="close" size={22} />
    </button>
  );
  return (
    <Page
      bar={
        <CommonTitleBar
          leading={close}
          titleView={<h1 class="text-20 font-semibold">{title}</h1>}
          showDivider={false}
          withStatusBarPadding
        />
      }
      bottom={
        onConfirm && (
          <div class="shrink-0 px-20 py-6 flex gap-10 border-t-[0.5px] border-outline text-14">
            <button type="button" class="thumb w-105 h-40 rounded-8 bg-second active:opacity-60" onClick={onClear}>
              清除
            </button>
            <button
              type="button"
              class="thumb flex-1 h-40 rounded-8 bg-brand text-on-brand font-semibold active:opacity-80"
              onClick={onConfirm}
            >
              {count > 0 ? `确定（已选${count}）` : '确定'}
            </button>
          </div>
        )
      }
    >
      {children}
    </Page>
  );
}
