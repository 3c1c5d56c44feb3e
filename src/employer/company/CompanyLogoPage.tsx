/*
 * Replaces the company's logo. A picked picture stays in memory as bytes and is shown in place of
 * the stored one; saving uploads it and then writes its address into the company profile.
 */
import { useState } from 'preact/hooks';
import { useHolder, useRoute, useWatch } from '../../pages/index.ts';
import type { Bytes } from '../../ui/media/pictures.ts';
import { ImageUploader } from '../../ui/media/uploads.ts';
import { Page } from '../../ui/Page.tsx';
import { PageHeading } from '../../ui/PageHeading.tsx';
import { perform } from '../../ui/perform.ts';
import { TextAction } from '../../ui/TextAction.tsx';
import { useLeaveGuard } from '../../ui/useLeaveGuard.ts';
import { LogoBox } from '../LogoBox.tsx';
import { pickLogo } from '../pickLogo.tsx';
import { companyProfileProvider } from './companyProfile.ts';

export function CompanyLogoPage() {
  const route = useRoute();
  const { update } = useHolder(companyProfileProvider);
  const stored = useWatch(companyProfileProvider, ({ data }) => data?.company?.logo);
  const [logo, setLogo] = useState<Bytes | null>(null);
  // A picked picture counts as unsaved work; leaving the picker without one keeps the earlier
  // pick.
  useLeaveGuard(() => logo !== null);

  const pick = async () => {
    const picked = await pickLogo();
    if (picked) setLogo(picked);
  };
  const save = async (picture: Bytes) => {
    // The upload has to come first, as the profile stores the address it returns. If it fails,
    // `update` is never called and the stored logo remains.
    const store = async () => update({ logo: (await ImageUploader.uploadImageBytes(picture, 'logo')).url });
    // The page closes only after success, so a failed save can be tried again with the same
    // picture.
    if (await perform(store, { running: '保存中..', done: '保存成功' })) route.close();
  };

  return (
    <Page right={<TextAction label="保存" onClick={logo && (() => save(logo))} />}>
      <div class="px-16">
        <PageHeading
          title="编辑单位的LOGO"
          subtitle="您上传的单位logo将展现在单位主页和单位下所以有职位上，建议您上传清晰规范的单位logo图片"
        />
        <LogoBox logo={logo} stored={stored} class="mt-20 size-160" onClick={pick} />
      </div>
    </Page>
  );
}
