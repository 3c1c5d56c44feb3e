import { useRef } from 'preact/hooks';
import { AskerGoneError, loginUserProvider } from '../net/index.ts';
import { useAfterFirstFrame, useRoute, useSetUp } from '../pages/index.ts';
import { AppStorage } from '../platform/AppStorage.ts';
import { config } from '../platform/config.ts';
import { pause } from '../platform/host.ts';
import { type OneTapEvent, OneTapLogin, type OneTapResult } from '../platform/oneTapLogin.ts';
import type { LoginResult } from '../records/account.ts';
import { setUserType } from '../subjects/account/userType.ts';
import { themeChangeProvider } from '../ui/theme.ts';
import { showCenterToast } from '../ui/toast.tsx';
import { LoginApi } from './LoginApi.ts';
import { completeLogin, showFailure, signedInUser } from './signIn.ts';

/** The login page is in sight before the carrier's page comes over it. */
const DELAY = 1000;

const log = (text: string) => console.log(`| Geetest | Example | ${text}`);
const dismiss = () => OneTapLogin.dismiss().catch((error) => log(`${error}`));

/** The look and the texts of the carrier's page. */
const authorisationPage = () => ({
  width: innerWidth,
  height: innerHeight,
  dark: themeChangeProvider.read(),
  statusBar: 'darkContent',
  logo: { image: 'ic_launcher', width: 70, height: 70 },
  backImage: 'back',
  slogan: '认证服务由中国电信提供',
  loginButton: {
    text: '一键登录',
    colour: '#ffffff',
    images: ['login_button_enabled', 'login_button_disabled'],
    stateImages: ['login_button_enabled', 'login_button_disabled', 'btn_blue'],
  },
  switchButton: '其他方式登录',
  terms: {
    images: ['checked', 'unchecked'],
    start: '已阅读并同意',
    separators: ['、', '和'],
    end: '，允许岚岫通统一管理本人账号信息',
    links: [
      { title: '《岚岫通用户协议》', url: `https://${config.webHost}/agreement/index` },
      { title: '《隐私政策》', url: `https://${config.webHost}/agreement/privacy.html` },
    ],
    agreementTitle: '岚岫通用户协议',
    uncheckedMessage: '请查看服务条款并同意后再登录~',
    uncheckedAnimation: 'horizontalShake',
  },
  dialog: { confirm: '同意', cancel: '拒绝' },
});

function onEvent(event: OneTapEvent): void {
  if (event.type === 'back') log('onBackButtonClick');
  if (event.type === 'switch') log('onSwitchButtonClick');
  if (event.type === 'terms') log(`onTermItemClick:${event.checked}`);
  if (event.type === 'disagree') log('点击了授权弹窗不同意按钮');
  if (event.type === 'back' || event.type === 'switch') void dismiss();
}

/** The carrier's sign-in can't say what a new account is for: that was chosen on this phone before. */
async function inChosenRole(user: LoginResult, chosen: number): Promise<LoginResult> {
  if (user.is_new_register !== 1 || user.type === chosen || (chosen !== 1 && chosen !== 2)) return user;
  loginUserProvider.holder.saveLogin(user);
  return setUserType(chosen).catch((failure) => {
    if (failure instanceof AskerGoneError) throw failure;
    return user;
  });
}

async function exchange({ process_id = '', token = '', app_id = '', authcode }: OneTapResult): Promise<void> {
  try {
    const body = { process_id, one_token: token, app_id, ...(authcode != null && { authcode }) };
    const chosen = AppStorage.getInt('userType');
    const found = signedInUser(await LoginApi.oneTapLogin(body));
    const user = await inChosenRole(found, chosen);
    showCenterToast('登录成功');
    completeLogin(user);
  } catch (failure) {
    showFailure(failure);
  }
}

/**
 * Offers the number of the phone's own card, once for each opening of the page, to those who agreed before. The
 * returned function takes the offer away, for whoever signs in another way.
 */
export function useOneTapLogin(): () => void {
  const route = useRoute();
  const offered = useRef(false);

  useSetUp(() => {
    if (!AppStorage.getBool('agreeLicense')) return;
    offered.current = true;
    OneTapLogin.init(config.oneTapAppId).catch((error) => log(`${error}`));
    OneTapLogin.setLogging(import.meta.env.DEV).catch(() => {});
    return OneTapLogin.listen(onEvent);
  });

  useAfterFirstFrame(async () => {
    if (!offered.current) return;
    await pause(DELAY);
    // Whoever has gone on by then, perhaps to WeChat, is not called back.
    if (!offered.current || !route.isOpen() || !route.isTop()) return;
    const result = await OneTapLogin.requestToken(authorisationPage()).catch(() => null);
    if (result?.status === 200) await exchange(result);
    await dismiss();
  });

  return () => {
    if (offered.current) void dismiss();
    offered.current = false;
  };
}
