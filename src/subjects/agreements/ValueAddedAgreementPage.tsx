/*
 * Shows the terms for paid extras under a bar with its own close button and a title that may take
 * two lines. It draws the Markdown directly instead of through `DocumentPage`, with the styling of
 * the "terms" class.
 */
import { useRoute } from '../../pages/index.ts';
import { CommonTitleBar } from '../../ui/CommonTitleBar.tsx';
import { Icon } from '../../ui/Icon.tsx';
import { Page } from '../../ui/Page.tsx';
import { Markdown } from './Markdown.tsx';
import './markdown.css';
import valueAddedAgreement from './valueAddedAgreement.md?raw';

export function ValueAddedAgreementPage() {
  const route = useRoute();
  // Closes this page's own route, whichever page lies on top.
  const close = (
    <button type="button" aria-label="关闭" class="size-56 grid place-items-center" onClick={() => route.close()}>
      <Icon name="close" size={18} />
    </button>
  );
  const title = <h1 class="line-clamp-2 text-14 font-semibold leading-[1.3]">用户增值服务协议</h1>;
  return (
    <Page bar={<CommonTitleBar leading={close} titleView={title} withStatusBarPadding />}>
      <Markdown text={valueAddedAgreement} class="terms" />
    </Page>
  );
}
