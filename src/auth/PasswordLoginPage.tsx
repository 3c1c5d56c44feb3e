/*
 * Signs somebody in with an account and a password, or through WeChat. A submit trims both texts,
 * stops at the first one that won't do, asks for the agreement, shows the captcha page and then
 * sends account, password and captcha result in one request. The WeChat way asks for the same
 * agreement and gives its user to openAppFor. The texts live in the page's state, with the account
 * starting from the stored one.
 */
import type { RefObject } from 'preact';
import { useRef, useState } from 'preact/hooks';
import { loginUserProvider } from '../net/index.ts';
import { goToLocation, useRoute } from '../pages/index.ts';
import { AppStorage } from '../platform/AppStorage.ts';
import type { LoginResult } from '../records/account.ts';
import { Icon } from '../ui/Icon.tsx';
import { useOneAtATime } from '../ui/oneAtATime.ts';
import { TextField } from '../ui/TextField.tsx';
import { ThemedButton } from '../ui/ThemedButton.tsx';
import { showCenterToast } from '../ui/toast.tsx';
import { AccountField } from './AccountField.tsx';
import { AgreementRow, useAgreement } from './agreement.tsx';
import { showCaptchaPage } from './CaptchaPage.tsx';
import { useWechatWay } from './externalSignIn.tsx';
import { LoginApi } from './LoginApi.ts';
import { SignInFrame, WechatWay } from './SignInFrame.tsx';
import { showFailure, signIn } from './signIn.ts';
import { isValidMobileOrEmail } from './validation.ts';

/**
 * The order matters: the call that stores the user comes before the move, since what opens at
 * /splash follows from who is signed in.
 */
const openAppFor = (user: LoginResult) => {
  loginUserProvider.holder.saveLogin(user);
  goToLocation('/splash');
};

export function PasswordLoginPage() {
  const route = useRoute();
  const [accountText, setAccountText] = useState(() => AppStorage.getString('account'));
  const [passwordText, setPasswordText] = useState('');
  const [obscurePassword, setObscurePassword] = useState(true);
  const accountField = useRef<HTMLInputElement>(null);
  const passwordField = useRef<HTMLInputElement>(null);
  const agreement = useAgreement();

  // This test passes whatever it is given, while the one in LoginPage is false for the type
  // 'auth'.
  const wechat = useWechatWay(openAppFor, () => true);

  // Puts the cursor into the field at fault, so that typing can go on there at once. It gives back
  // nothing, so returning its result simply ends the submit.
  const askFor = (field: RefObject<HTMLInputElement | null>, message: string) => {
    showCenterToast(message);
    field.current?.focus();
  };

  // Expects texts that submit has already trimmed and checked, and checks neither again.
  const loginWithCaptcha = async (account: string, password: string) => {
    const captcha = await showCaptchaPage();
    // The captcha page may have been given up, or this page left while it was showing. Either way
    // nothing is sent and nothing is said.
    if (!captcha || !route.isOpen()) return;
    // The catch covers the sign-in alone and shows its failure here, so submit ends normally and
    // the typed texts stay for another try.
    await signIn({
      caption: '登录中...',
      request: () => LoginApi.passwordLogin(account, password, captcha),
      done: '登录成功',
      account,
    }).catch(showFailure);
  };

  const [submit] = useOneAtATime(async () => {
    const account = accountText.trim();
    // Spaces at the ends are cut here too: ' abc ' is sent as 'abc', and a password of spaces only
    // counts as missing.
    const password = passwordText.trim();
    if (!account) return askFor(accountField, '请填写手机号或邮箱');
    if (!isValidMobileOrEmail(account)) return askFor(accountField, '请输入正确的手机号或邮箱');
    if (!password) return askFor(passwordField, '请填写密码');
    // Asked last, so that the agreement doesn't come up over texts that would be refused.
    if (await agreement.ask()) await loginWithCaptcha(account, password);
  });

  // No text is checked on this way, since WeChat says who the person is and both fields may be
  // empty.
  const onWechatPressed = async () => {
    if (await agreement.ask()) await wechat.requestLogin();
  };

  // Enter in the account field moves on to the password, and enter there submits just as the
  // button does. Showing or hiding the password changes only the type of the input; its text stays
  // in the state.
  return (
    <SignInFrame
      title="手机号/邮箱 + 密码登录"
      subtitle="请输入账号和密码进行登录"
      otherWays={wechat.installed && <WechatWay onClick={onWechatPressed} />}
    >
      <div class="px-15 pt-30">
        <AccountField
          value={accountText}
          onChange={setAccountText}
          fieldRef={accountField}
          onEnter={() => passwordField.current?.focus()}
        />
        <TextField
          class="mt-10"
          label="密码"
          hint="请输入密码"
          value={passwordText}
          onChange={setPasswordText}
          fieldRef={passwordField}
          type={obscurePassword ? 'password' : 'text'}
          autoComplete="current-password"
          enterKeyHint="go"
          onEnter={submit}
          clearable={false}
          trailing={
            <button
              type="button"
              aria-label={obscurePassword ? '显示密码' : '隐藏密码'}
              class="shrink-0 size-44 -mr-10 grid place-items-center text-tertiary"
              onPointerDown={(event) => event.preventDefault()}
              onClick={() => setObscurePassword(!obscurePassword)}
            >
              <Icon name={obscurePassword ? 'eyeOff' : 'eye'} size={18} />
            </button>
          }
        />
        <div class="mt-20 mb-20">
          <AgreementRow agreement={agreement} />
        </div>
        <ThemedButton class="w-full" label="登录" onClick={submit} />
        <div class="mt-10 text-center text-13">
          <button type="button" class="min-h-44 px-20 text-link" onClick={() => goToLocation('/login')}>
            验证码登录/注册
          </button>
        </div>
      </div>
    </SignInFrame>
  );
}
