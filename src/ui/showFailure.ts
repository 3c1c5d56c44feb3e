import { isUnexplained, toApiError } from '../net/index.ts';
import { showCenterToast } from './toast.tsx';

/** The service asks for the check of the recruiter's identity: it was never done, or has run out. */
export const NOT_VERIFIED = 7001;

/** What the service said against it; nothing when it was not reached. */
export function reasonOf(failure: unknown): string | undefined {
  const error = toApiError(failure);
  if (isUnexplained(error)) return undefined;
  return error.message || (error.code === NOT_VERIFIED ? '请先完成经营者身份核验（人脸核身）' : undefined);
}

/** Tells why something was refused; without a reason, `otherwise` says what to do. */
export const showFailure = (failure: unknown, otherwise = '网络异常，请稍后重试'): void =>
  showCenterToast(reasonOf(failure) ?? otherwise);
