import { isUnexplained, toApiError } from '../net/index.ts';
import { showCenterToast } from '../ui/toast.tsx';

/** Tells why something was refused; without a reason, `otherwise` says what to do. */
export function showFailure(failure: unknown, otherwise = '网络异常，请稍后重试'): void {
  const error = toApiError(failure);
  showCenterToast(error.message && !isUnexplained(error) ? error.message : otherwise);
}
