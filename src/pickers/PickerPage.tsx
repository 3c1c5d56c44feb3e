import type { ComponentChildren } from 'preact';
import { useRoute } from '../pages/index.ts';
import { CommonTitleBar } from '../ui/CommonTitleBar.tsx';
import { Icon } from '../ui/Icon.tsx';
import { Page } from '../ui/Page.tsx';

interface Props {
  title: string;
  /** At the right end of the title bar. */
  action?: ComponentChildren;
  children: ComponentChildren;
}

/** A picker that came up from below: it closes with a cross and without a result. */
export function PickerPage({ title, action, children }: Props) {
  const route = useRoute();
  const close = (
    <button
      type="button"
      aria-label="关闭"
      class="w-75 h-56 pl-15 flex items-center active:opacity-40"
      onClick={() => route.close()}
    >
      <Icon name="close" size={22} />
    </button>
  );
  return (
    <Page
      bar={<CommonTitleBar title={title} leading={close} trailing={action} showDivider={false} withStatusBarPadding />}
    >
      {children}
    </Page>
  );
}
