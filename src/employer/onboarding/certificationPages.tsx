import type { ComponentChildren } from 'preact';
import { useState } from 'preact/hooks';
import { type ApiError, NOT_VERIFIED } from '../../net/index.ts';
import { goToLocation, pushPage, useRoute, useWatch } from '../../pages/index.ts';
import { config } from '../../platform/config.ts';
import { Files, type PickOptions } from '../../platform/files.ts';
import { pause } from '../../platform/host.ts';
import { myCompanyIndexProvider } from '../../subjects/company/myCompanyIndex.ts';
import { CertificationStatus, type CompanyCertification } from '../../subjects/company/records.ts';
import { Icon } from '../../ui/Icon.tsx';
import { uploadToObjectStorage } from '../../ui/media/uploads.ts';
import { NetworkImage } from '../../ui/NetworkImage.tsx';
import { Page } from '../../ui/Page.tsx';
import { PageHeading } from '../../ui/PageHeading.tsx';
import { PermissionHelper } from '../../ui/PermissionHelper.tsx';
import { PrimaryButtonBar } from '../../ui/PrimaryButtonBar.tsx';
import { perform } from '../../ui/perform.ts';
import { showBottomActionSheet } from '../../ui/sheet.tsx';
import { showCenterToast, showToast } from '../../ui/toast.tsx';
import { ConsultantContactPage } from '../pages.ts';
import { CertificatePicture } from './CertificatePicture.tsx';
import { FaceCheckBanner } from './FaceCheckBanner.tsx';
import { openFaceVerify } from './faceCheck.tsx';
import { faceVerifyStatusProvider } from './faceVerifyStatus.ts';
import { OnboardingMoreActionsLink } from './MoreActions.tsx';
import { isFaceCheckSatisfied } from './recruiterCard.ts';

/** During the registration: it leads into the recruiter's home. */
export function CompanyCertificationPage() {
  const route = useRoute();
  const goHome = async () => {
    await pause(600);
    if (route.isOpen()) goToLocation('/company');
  };
  return <CertificationPage bar={null} onSubmitted={goHome} />;
}

interface InAppProps {
  /** One that was refused, and now is sent again with another photo. */
  certification?: CompanyCertification | null;
}

/** For a recruiter who is at home already. */
export function InAppCompanyCertificationPage({ certification }: InAppProps) {
  const route = useRoute();
  return <CertificationPage certification={certification} onSubmitted={() => route.close()} />;
}

interface Props extends InAppProps {
  /** Null for a page that nothing lies below. */
  bar?: null;
  onSubmitted: () => unknown;
}

const noticed = ['1.拍摄与所填单位全称一致的执业许可证或营业执照并上传', '2.核准日期为最新', '3.公章清晰可辨'];

function CertificationPage({ certification, bar, onSubmitted }: Props) {
  const { data: check } = useWatch(faceVerifyStatusProvider);
  const [certificate, setCertificate] = useState(certification?.certificate ?? '');
  const isRefused = certification?.status === CertificationStatus.refused;
  const isNew = certificate !== '' && !(isRefused && certificate === certification.certificate);

  const pickAndUploadCertificate = async (from: PickOptions['from']) => {
    const [photo] = await Files.pick({ from });
    if (!photo) return;
    const upload = () => uploadToObjectStorage('certificate', photo.path);
    const stored = await perform(upload, { running: '上传中...', done: '上传成功!', tell: showToast });
    if (stored) setCertificate(stored.key);
  };
  const upload = async () => {
    if (!isFaceCheckSatisfied(check)) {
      showCenterToast('请先完成经营者身份核验（人脸核身）');
      return openFaceVerify();
    }
    await showBottomActionSheet([
      {
        label: '从相册选取',
        onClick: () => PermissionHelper.requestGallery(() => pickAndUploadCertificate('gallery')),
      },
      {
        label: '使用摄像头拍摄',
        onClick: () => PermissionHelper.requestCamera(() => pickAndUploadCertificate('camera')),
      },
    ]);
  };

  const submit = async () => {
    const send = () => myCompanyIndexProvider.holder.certify(certificate);
    const onFailure = ({ code }: ApiError) => code === NOT_VERIFIED && openFaceVerify();
    if (!(await perform(send, { running: '提交中..', done: '提交成功，平台将尽快审核', onFailure }))) return;
    await onSubmitted();
  };

  return (
    <Page
      bar={bar}
      bottom={
        <>
          <ConsultantLink />
          <PrimaryButtonBar caption="提交认证" onClick={isNew && isFaceCheckSatisfied(check) ? submit : null} />
        </>
      }
    >
      <div class={`px-16 pb-20 flex flex-col gap-16 ${bar === null ? 'pt-[calc(env(safe-area-inset-top)+30px)]' : ''}`}>
        <PageHeading title="单位认证" subtitle="完成单位资质认证，马上开启招聘" />
        <FaceCheckBanner check={check} />
        {isRefused && <Refusal>{certification.reason}</Refusal>}
        <CertificateBox certificate={certificate} onClick={upload} />
        <div class="text-12 leading-[1.7] text-tertiary">
          <p>注意事项:</p>
          {noticed.map((text) => (
            <p key={text}>{text}</p>
          ))}
        </div>
        <div class="text-center">
          <OnboardingMoreActionsLink />
        </div>
      </div>
    </Page>
  );
}

const Refusal = ({ children }: { children: ComponentChildren }) => (
  <p class="p-12 flex items-start gap-8 rounded-8 bg-urgent/8 text-12 leading-[1.4]">
    <Icon name="warning" size={14} class="mt-1 text-urgent" />
    <span class="min-w-0 break-words">{children}</span>
  </p>
);

interface BoxProps {
  /** The object key of the photo. */
  certificate: string;
  onClick: () => unknown;
}

const CertificateBox = ({ certificate, onClick }: BoxProps) => (
  <button
    type="button"
    class="relative w-full max-w-420 mx-auto aspect-[335/188] rounded-8 overflow-hidden bg-subtle active:opacity-80"
    onClick={() => void onClick()}
  >
    {certificate ? (
      <NetworkImage src={new URL(certificate, config.imageUrl).href} alt="已上传的执照" fit="contain" />
    ) : (
      <CertificatePicture class="size-full" />
    )}
    <span class="absolute inset-x-0 top-[20%] bottom-0 m-auto w-180 h-60 flex items-center justify-center gap-8 rounded-8 bg-surface text-14 font-semibold text-link">
      <Icon name="upload" />
      {certificate ? '点击重新上传' : '点击上传图片'}
    </span>
  </button>
);

const ConsultantLink = () => (
  <button
    type="button"
    class="shrink-0 min-h-50 w-full text-center text-12 text-tertiary active:opacity-60"
    onClick={() => void pushPage(<ConsultantContactPage />)}
  >
    若认证中遇到了问题？
    <span class="text-link">请联系专属客服</span>
  </button>
);
