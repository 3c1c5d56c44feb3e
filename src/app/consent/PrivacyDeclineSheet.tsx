import { useRoute } from '../../pages/index.ts';
import { PrivacyPolicyLink, TextLink, UserAgreementLink } from '../../subjects/agreements/links.tsx';
import { Icon } from '../../ui/Icon.tsx';
import { ThemedButton } from '../../ui/ThemedButton.tsx';

interface Props {
  onBrowseMode: () => void;
  onAgree: () => void;
  onExit: () => void;
}

/** What somebody who doesn't agree can still do. */
export function PrivacyDeclineSheet({ onBrowseMode, onAgree, onExit }: Props) {
  const route = useRoute();
  return (
    <div class="min-h-0 p-20 flex flex-col">
      <header class="shrink-0 flex items-center justify-between">
        <h2 class="text-20 font-semibold leading-[1.3]">温馨提示</h2>
        <button
          type="button"
          aria-label="关闭"
          class="size-44 -my-9 -mr-12 grid place-items-center text-tertiary"
          onClick={() => route.close()}
        >
          <Icon name="close" />
        </button>
      </header>
      <p class="mt-12 min-h-0 overflow-y-auto text-13 leading-[1.5] whitespace-pre-line">
        岚岫通的基础功能为“求职招聘信息交换”，在基础功能下您可进行职位的搜索、浏览和投递职位。若您要体验在线即时沟通、制作精美简历等功能，请开启完整功能。为使用基础功能，您至少需提供手机号以及个人简历，以满足APP运行需要，详见
        <PrivacyPolicyLink />
        第二（一）条。您理解并确认，如您选择使用”基础功能“，您仍需阅读和同意
        <UserAgreementLink />与
        <PrivacyPolicyLink />
        {
          '，以了解基础功能所涉个人信息。非必要个人信息与系统权限将在使用中单独征得同意。\n\n若您不希望我们收集任何信息，在该模式下仅可浏览岚岫通部分内容。若您不同意使用上述功能，也可直接退出应用。您也可以'
        }
        <TextLink class="font-bold" location="/guest/identity" onTap={onBrowseMode}>
          “选择进入浏览模式”
        </TextLink>
        {'，在该模式下仅可浏览岚岫通或服务的部分内容。\n\n若您不同意使用上述功能，也可直接退出应用。'}
      </p>
      <ThemedButton class="mt-16 shrink-0 rounded-full!" label="同意并开启基础功能" onClick={onAgree} />
      <button
        type="button"
        class="mt-12 shrink-0 min-h-44 text-14 leading-[1.45] text-link active:opacity-50"
        onClick={onExit}
      >
        不同意并退出
      </button>
    </div>
  );
}
