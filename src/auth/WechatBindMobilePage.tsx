/*
 * Registers somebody who came through WeChat by binding a mobile number. BindMobilePage brings the
 * number, the code page takes the code, and both ids travel down as props to the request that
 * binds them.
 */
import { useRoute } from '../pages/index.ts';
import { AppStorage } from '../platform/AppStorage.ts';
import { BindMobilePage } from './BindMobilePage.tsx';
import { CodeEntryPage } from './CodeEntryPage.tsx';
import { generateRandomPassword } from './generateRandomPassword.ts';
import { LoginApi } from './LoginApi.ts';
import { signIn } from './signIn.ts';

interface WechatIds {
  openid: string;
  unionid: string;
}

export const WechatBindMobilePage = (ids: WechatIds) => (
  <BindMobilePage spaces={[50, 20]} codePage={(mobile) => <WechatBindCodePage {...ids} mobile={mobile} />} />
);

function WechatBindCodePage({ mobile, openid, unionid }: WechatIds & { mobile: string }) {
  const route = useRoute();
  const submitCode = async (code: string) => {
    // The answer isn't used: the call is awaited because a failure thrown here ends the submit
    // before anything is bound.
    await LoginApi.checkMobile(mobile, code);
    if (!route.isOpen()) return;
    const type = AppStorage.getInt('userType');
    // Made outside the request function, so calling that again would send the same password.
    const password = generateRandomPassword();
    await signIn({
      caption: '注册中..',
      request: () => LoginApi.wechatBindMobile({ mobile, openid, unionid, code, type, password }),
      done: '注册成功',
    });
  };
  return <CodeEntryPage account={mobile} onSubmit={submitCode} soft />;
}
