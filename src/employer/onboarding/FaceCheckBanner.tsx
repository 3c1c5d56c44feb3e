import type { FaceVerifyStatus } from '../../records/faceVerify.ts';
import { Icon } from '../../ui/Icon.tsx';
import { openDisplayName, openFaceVerify } from './faceCheck.tsx';
import { isIdentityVerified } from './recruiterCard.ts';

/** What the check of the recruiter's identity asks for next; nothing while it neither is needed nor was passed. */
export function FaceCheckBanner({ check }: { check: FaceVerifyStatus | null }) {
  const isRequired = check?.required === true;
  if (!isRequired && !isIdentityVerified(check)) return null;
  return (
    <button
      type="button"
      class={`w-full p-12 flex items-center gap-8 text-left text-12 leading-[1.4] rounded-8 active:opacity-60 ${
        isRequired ? 'bg-accent/8' : 'bg-good/8'
      }`}
      onClick={() => void (isRequired ? openFaceVerify() : openDisplayName())}
    >
      <Icon name={isRequired ? 'warning' : 'checkCircle'} size={14} class={isRequired ? 'text-accent' : 'text-good'} />
      <span class="grow min-w-0">
        {isRequired ? '请先完成经营者身份核验（人脸核身），再提交单位认证' : '已通过身份核验，可设置对外展示姓名'}
      </span>
      <span class={`shrink-0 ${isRequired ? 'text-accent' : 'text-good'}`}>{isRequired ? '去完成' : '设置'}</span>
    </button>
  );
}
