/*
 * Starts a sign-in with a mobile number or e-mail address, through WeChat or with a Huawei
 * account. A typed account is trimmed and checked, the agreement is asked for, a code is
 * requested, and LoginCodePage opens to take that code. The outside ways ask for the same
 * agreement first and hand over completeLogin for the user they bring. Each step waits for the one
 * before, so a refusal stops the rest.
 */
import { useRef, useState } from 'preact/hooks';
import { pushPage, useRoute } from '../pages/index.ts';
import { isHuaweiChannel } from '../platform/AppChannel.ts';
import { AppStorage } from '../platform/AppStorage.ts';
import { useOneAtATime } from '../ui/oneAtATime.ts';
import { ThemedButton } from '../ui/ThemedButton.tsx';
import { showCenterToast, showToast } from '../ui/toast.tsx';
import { AccountField } from './AccountField.tsx';
import { AgreementRow, useAgreement } from './agreement.tsx';
import { BusyLabel } from './BusyLabel.tsx';
import { finishExternalSignIn, useWechatWay } from './externalSignIn.tsx';
import { HuaweiBindMobilePage } from './HuaweiBindMobilePage.tsx';
import { askHuaweiId } from './huaweiSignIn.ts';
import { LoginCodePage } from './LoginCodePage.tsx';
import { loginPageProvider } from './LoginPageNotifier.ts';
import { LoginHelpRow } from './loginHelp.tsx';
import { HuaweiWay, SignInFrame, WechatWay } from './SignInFrame.tsx';
import { completeLogin } from './signIn.ts';
import { useCodeRequest } from './useCodeRequest.ts';
import { useOneTapLogin } from './useOneTapLogin.ts';
import { isValidMobileOrEmail } from './validation.ts';

export function LoginPage() {
  const route = useRoute();
  // The function form reads the storage at the first render only, so later renders keep what was
  // typed.
  const [text, setText] = useState(() => AppStorage.getString('account'));
  const field = useRef<HTMLInputElement>(null);
  const agreement = useAgreement();
  const [requestCode, isSending] = useCodeRequest();
  const dismissOneTap = useOneTapLogin();

  const wechat = useWechatWay(completeLogin, ({ type }) => type !== 'auth');
  const [signInWithHuawei] = useOneAtATime(async () => {
    const account = await askHuaweiId();
    // Without an account there is nothing to exchange, and the attempt ends with no message from
    // here.
    if (!account) return;
    const { idToken, displayName, photoUrl } = account;
    await finishExternalSignIn({
      page: route,
      // A failed exchange gives null after the notifier has told the person, so this page adds no
      // message of its own.
      exchange: () => loginPageProvider.holder.huaweiLogin(idToken),
      onUser: completeLogin,
      bindPage: () => <HuaweiBindMobilePage idToken={idToken} nickname={displayName} avatar={photoUrl} />,
    });
  });

  // Dismissing the one-tap login comes after the agreement, so somebody who declines hasn't lost
  // it by trying another way.
  const signInElsewhere = async (start: () => unknown) => {
    if (!(await agreement.ask())) return;
    dismissOneTap();
    await start();
  };

  // Taking the focus away also lowers the phone's keyboard.
  const refuse = (message: string) => {
    showCenterToast(message);
    field.current?.blur();
  };

  // The checks of the text come first, so that nobody is asked to agree, and no code is sent, for
  // an account that would be refused anyway.
  const [next] = useOneAtATime(async () => {
    const account = text.trim();
    if (!account) return refuse('请填写手机号或邮箱');
    if (!isValidMobileOrEmail(account)) return refuse('请输入正确的手机号或邮箱');
    // Writes the trimmed text back, so that the field shows exactly what is sent and what the next
    // page gets.
    setText(account);
    // The second half runs only once the first has passed: no code is requested without the
    // agreement, and no page opens without a code on its way.
    if (!(await agreement.ask()) || !(await requestCode(account))) return;
    showToast('验证码发送成功');
    void pushPage(<LoginCodePage account={account} />);
  });

  return (
    <SignInFrame
      title="手机号/邮箱登录或注册"
      subtitle="首次验证通过即注册岚岫通账号"
      otherWays={
        wechat.installed && (
          <>
            {isHuaweiChannel() && <HuaweiWay onClick={() => signInElsewhere(signInWithHuawei)} />}
            <WechatWay onClick={() => signInElsewhere(wechat.requestLogin)} />
          </>
        )
      }
    >
      <div class="px-15 pt-30">
        <AccountField value={text} onChange={setText} fieldRef={field} onEnter={next} />
        <div class="mt-20 mb-20">
          <AgreementRow agreement={agreement} />
        </div>
        <ThemedButton class="w-full" label={<BusyLabel text="下一步" busy={isSending} />} onClick={next} />
      </div>
      <div class="mt-10">
        <LoginHelpRow />
      </div>
    </SignInFrame>
  );
}
