/*
 * Binds a phone number to a Huawei account and signs in, by giving the shared number page a code
 * page of its own. That page checks the code, then sends it with the account's token. If the token
 * has expired, it is renewed silently and the binding is tried once more; a second expiry, or a
 * failed renewal, asks the person to start again.
 */
import { useRef } from 'preact/hooks';
import { toApiError } from '../net/index.ts';
import { useRoute } from '../pages/index.ts';
import { AppStorage } from '../platform/AppStorage.ts';
import { huaweiIdSilentSignIn } from '../platform/huaweiId.ts';
import { hideLoading, showCenterToast } from '../ui/toast.tsx';
import { BindMobilePage } from './BindMobilePage.tsx';
import { CodeEntryPage } from './CodeEntryPage.tsx';
import { LoginApi } from './LoginApi.ts';
import { signIn } from './signIn.ts';

interface HuaweiAccount {
  idToken: string;
  nickname: string;
  avatar: string;
}

export const HuaweiBindMobilePage = (account: HuaweiAccount) => (
  <BindMobilePage
    spaces={[30, 10]}
    privacyTitle="《隐私政策》"
    codePage={(mobile) => <HuaweiBindCodePage {...account} mobile={mobile} />}
  />
);

function HuaweiBindCodePage({ mobile, nickname, avatar, ...account }: HuaweiAccount & { mobile: string }) {
  const route = useRoute();
  // A ref, so that a renewed token also serves later submits from this page, without a render.
  const idToken = useRef(account.idToken);

  /** False when the token is too old. Whoever went back while the code was checked has another number in mind. */
  const bind = async (code: string): Promise<boolean> => {
    await LoginApi.checkMobile(mobile, code);
    // True here means that nothing is left to do, not that the number was bound.
    if (!route.isOpen()) return true;
    const type = AppStorage.getInt('userType');
    const request = () => LoginApi.huaweiBindMobile({ mobile, idToken: idToken.current, code, type, nickname, avatar });
    try {
      await signIn({ caption: '请求中..', request, done: '绑定成功' });
      return true;
    } catch (failure) {
      // Expiry is recognised by the message's wording alone; any other failure goes on to the code
      // page, which shows it.
      if (!toApiError(failure).message.includes('已过期')) throw failure;
      return false;
    }
  };

  const submitCode = async (code: string) => {
    if (await bind(code)) return;
    hideLoading();
    // A renewal that throws becomes null and ends in the closing toast.
    const renewed = await huaweiIdSilentSignIn().catch(() => null);
    if (!route.isOpen()) return;
    if (renewed) {
      idToken.current = renewed.idToken;
      // Runs the whole of bind again, including the check of the same code.
      if (await bind(code)) return;
    }
    showCenterToast('华为账号授权已过期，请返回重新使用华为登录');
  };
  return <CodeEntryPage account={mobile} onSubmit={submitCode} soft />;
}
