import { useRef } from 'preact/hooks';
import { loginUserProvider } from '../../net/index.ts';
import { useResumed } from '../../pages/index.ts';
import { AppStorage } from '../../platform/AppStorage.ts';
import { config } from '../../platform/config.ts';
import { checkWeChatInstalled, Wechat } from '../../platform/wechat.ts';
import { showAppDialog } from '../../ui/dialog.tsx';
import { useOneAtATime } from '../../ui/oneAtATime.ts';
import { showCenterToast, showLoading, showLoadingText, showToast } from '../../ui/toast.tsx';
import { myCompanyIndexProvider } from '../company/myCompanyIndex.ts';
import type { WechatBinding } from './records.ts';
import { userIndexProvider } from './userIndex.ts';
import { useWechatSignIn } from './useWechatSignIn.ts';

const BIND_PAGE = '/packageMp/pages/bind/index';

interface Options {
  /** Sends what WeChat gave when the person agreed. */
  bind: (code: string) => Promise<boolean>;
  /** Why the last try failed, as far as it is known. */
  refusal: () => string;
  /** Loads what the page shows; with `mp` the person gets notices by WeChat. */
  reload: () => Promise<{ mp: WechatBinding | null } | null>;
  done: string;
}

/**
 * Binds the person's WeChat account in two steps: first for signing in, then, in the mini program that WeChat opens,
 * for notices. The app learns of the second when the person comes back to it.
 */
export function useWechatBinding({ bind, refusal, reload, done }: Options) {
  const awaitingWechatBind = useRef(false);

  const openBindPage = async () => {
    awaitingWechatBind.current = true;
    const path = `${BIND_PAGE}?jwt_token=${AppStorage.getString('jwtToken')}`;
    const opened = await Wechat.openMiniProgram({ username: config.miniProgramAccount, path }).catch(() => false);
    if (!opened) showToast('打开微信失败，请重试');
  };

  const [onWechatCode] = useOneAtATime(async (code: string) => {
    const bound = await bind(code).finally(showLoadingText('登录中...'));
    if (bound) await openBindPage();
    else void showAppDialog({ message: refusal() || '绑定失败' });
  });

  // Coming back from the mini program is no failed sign-in.
  const isFailure = ({ type }: { type: string }) => type === 'pay' || type === 'share';
  const { requestLogin } = useWechatSignIn({ onCode: onWechatCode, isFailure });

  const checkWechatBound = async () => {
    showLoading();
    if (!(await reload())?.mp) return;
    const index = loginUserProvider.read().user?.type === 2 ? myCompanyIndexProvider : userIndexProvider;
    index.invalidate();
    showCenterToast(done);
  };
  useResumed(() => awaitingWechatBind.current && void checkWechatBound());

  const bindWechat = async () => {
    if (!(await checkWeChatInstalled())) return showCenterToast('请先安装微信');
    awaitingWechatBind.current = true;
    await requestLogin();
  };
  return { bindWechat, openBindPage };
}
