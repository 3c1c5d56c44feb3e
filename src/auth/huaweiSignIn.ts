import { fromBase64 } from '../platform/bytes.ts';
import { HostError } from '../platform/host.ts';
import { type HuaweiSignInResult, huaweiIdSignIn, isCancelled } from '../platform/huaweiId.ts';
import { showCenterToast } from '../ui/toast.tsx';

/** The claims name the person, so only their being readable is told. */
function logIdTokenPayload(idToken: string): void {
  const [, payload, signature, ...more] = idToken.split('.');
  if (payload === undefined || signature === undefined || more.length > 0) return;
  try {
    const bytes = fromBase64(payload.replaceAll('-', '+').replaceAll('_', '/'));
    new TextDecoder('utf-8', { fatal: true }).decode(bytes);
    console.log('[huawei-login] idToken payload: ***');
  } catch (error) {
    console.log(`[huawei-login] idToken payload 解析失败: ${(error as Error).name}`);
  }
}

/** Null when the person cancelled, or when it failed and they have been told. */
export async function askHuaweiId(): Promise<HuaweiSignInResult | null> {
  try {
    const account = await huaweiIdSignIn();
    logIdTokenPayload(account.idToken);
    return account;
  } catch (error) {
    if (!isCancelled(error)) showCenterToast((error instanceof HostError && error.message) || '华为账号登录失败');
    return null;
  }
}
