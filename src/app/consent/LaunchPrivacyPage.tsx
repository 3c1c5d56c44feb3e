import { goToLocation } from '../../pages/index.ts';
import { AppStorage } from '../../platform/AppStorage.ts';
import { PrivacyPolicyLink, UserAgreementLink } from '../../subjects/agreements/links.tsx';
import { AppLogo } from '../../ui/AppLogo.tsx';
import { openLayer } from '../../ui/layer.tsx';
import { Page } from '../../ui/Page.tsx';
import { showModalSheet } from '../../ui/sheet.tsx';
import { ExitCurtainPage } from './ExitCurtainPage.tsx';
import { PrivacyDeclineSheet } from './PrivacyDeclineSheet.tsx';

function onAgree(): void {
  void AppStorage.setBool('agreeLicense', true);
  void import('../afterConsent.ts').then(({ startConsentedServices }) => startConsentedServices());
  goToLocation('/guest/identity', { fromPrivacyAgree: true });
}

function enterBrowseMode(): void {
  void AppStorage.setBool('browseMode', true);
  void AppStorage.setBool('guestMode', true);
  goToLocation('/guest/identity');
}

const exitApp = () => void openLayer(<ExitCurtainPage />);

async function onDecline(): Promise<void> {
  const chosen = await showModalSheet<() => void>(
    (close) => (
      <PrivacyDeclineSheet
        onBrowseMode={() => close(enterBrowseMode)}
        onAgree={() => close(onAgree)}
        onExit={() => close(exitApp)}
      />
    ),
    { label: '温馨提示', class: 'rounded-t-16 bg-surface' },
  );
  chosen?.();
}

const answer = 'flex-1 min-h-44 py-10 rounded-full text-15 font-medium active:opacity-70';

const Answers = () => (
  <footer class="shrink-0 pt-12 px-20 pb-24">
    <p class="text-13 text-tertiary">选择「同意」，体验岚岫通完整功能。</p>
    <div class="mt-12 flex gap-24">
      <button type="button" class={`${answer} bg-tint text-link`} onClick={onDecline}>
        不同意
      </button>
      <button type="button" class={`${answer} bg-brand text-on-brand`} onClick={onAgree}>
        同意
      </button>
    </div>
  </footer>
);

/** The first page on a new phone: nothing is reported anywhere before somebody has agreed here. */
export const LaunchPrivacyPage = () => (
  <Page bar={null} bottom={<Answers />}>
    <div class="h-full pt-safe flex flex-col">
      <header class="shrink-0 pt-[min(80px,9vh)] pb-[min(30px,3vh)] flex flex-col items-center gap-16">
        <AppLogo />
        <h1 class="text-18 font-bold leading-[1.3]">个人信息保护指引</h1>
      </header>
      <p class="min-h-0 grow overflow-y-auto px-20 pb-16 text-13 leading-[1.4] whitespace-pre-line [mask-image:linear-gradient(#000_calc(100%-20px),transparent)]">
        {
          '亲爱的用户，欢迎您使用岚岫通！\n\n岚岫通一直以来将用户的信息安全与隐私保护视为自己的“生命线”，并依据相关法律法规制定了'
        }
        <UserAgreementLink />和<PrivacyPolicyLink />
        {
          '，并且我们对重点内容进行了标注，请您仔细阅读。\n\n我们仅向16周岁以上用户提供求职服务。若您为16至18周岁未成年人用户，请在监护人同意后再使用我们的服务。\n\n在使用过程中，我们可能会申请位置、相机、相册、日历、通知、电话状态（读取设备序列号等设备标识，用于推送注册与安全保障）等权限，上述权限均不会默认开启，仅在您使用相关业务功能时通过弹窗征得您的同意后开启。\n\n'
        }
        <strong>
          提示您注意：点击「同意」即表示您已阅读并同意
          <UserAgreementLink class="underline" />和
          <PrivacyPolicyLink class="underline" />
          的所有内容，并确认您是年满16周岁以上的用户。
        </strong>
        若您点击「不同意」，将无法使用完整功能，但您可选择使用“基础功能”或“浏览模式”。
      </p>
    </div>
  </Page>
);
