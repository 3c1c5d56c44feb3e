/*
 * Shows the logo, a description of the service, the links to both agreements, and a footer with
 * the app version and the web host. The version is read once when the page is set up, so its label
 * stands alone until the read has ended.
 */
import { useState } from 'preact/hooks';
import { useRoute, useSetUp } from '../pages/index.ts';
import { config } from '../platform/config.ts';
import { AppPackageInfo } from '../platform/device.ts';
import { PrivacyPolicyLink, UserAgreementLink } from '../subjects/agreements/links.tsx';
import { AppLogo } from '../ui/AppLogo.tsx';
import { Page } from '../ui/Page.tsx';

export function AboutPage() {
  const route = useRoute();
  const [versionText, setVersionText] = useState('');

  const loadVersionText = async () => {
    // A failed read becomes null instead of an error: the page stays as it is, with no version
    // after the label.
    const found = await AppPackageInfo.load().catch(() => null);
    // The read may end after the page was left, so the route is asked before state is set. Version
    // 2.1.0 with build 45 is shown as "2.1.0+45".
    if (found && route.isOpen()) setVersionText(`${found.version}+${found.buildNumber}`);
  };
  useSetUp(() => void loadVersionText());

  return (
    <Page title="关于我们" background="subtle">
      <div class="min-h-full flex flex-col">
        <div class="pt-[min(50px,5vh)] pb-[min(60px,6vh)] flex justify-center bg-surface">
          <AppLogo size={125} />
        </div>
        <div class="grow mt-10 px-15 pt-15 pb-10 flex flex-col bg-surface">
          <p class="grow text-14 leading-[1.7]">
            岚岫通 -
            专注于中国医疗卫生人才行业招聘，专业提供全国最新医疗卫生人才行业招聘信息，为您提供最新医院招聘、医生招聘、护士招聘、口腔招聘、中医招聘以及各类医疗人才招聘信息，为企业提供最新最全简历，支持免费发布职位信息。医疗行业招人找工作首选岚岫通！
          </p>
          <footer class="pt-20 text-center text-12 leading-[1.4] text-tertiary">
            <p class="text-13">
              <UserAgreementLink title="《岚岫通用户协议》" />、<PrivacyPolicyLink title="《岚岫通隐私政策》" />
            </p>
            <p class="mt-20">版本号:{versionText}</p>
            <p class="my-10">{config.webHost}</p>
          </footer>
        </div>
      </div>
    </Page>
  );
}
