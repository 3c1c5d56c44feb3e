import { useRef } from 'preact/hooks';
import { loginUserProvider } from '../../net/index.ts';
import { useResumed } from '../../pages/index.ts';
import { AppStorage } from '../../platform/AppStorage.ts';
import { config } from '../../platform/config.ts';
import { checkWeChatInstalled, Wechat } from '../../platform/wechat.ts';
import { showAppDialog } from '../../ui/dialog.tsx';
import { perform } from '../../ui/perform.ts';
import { showCenterToast, showLoading, showToast } from '../../ui/toast.tsx';
import { myCompanyIndexProvider } from '../company/myCompanyIndex.ts';
import type { WechatBinding } from './records.ts';
import { userIndexProvider } from './userIndex.ts';
import { useWechatSignIn } from './useWechatSignIn.ts';

const BIND_PAGE = '/packageMp/pages/bind/index';

interface Options {
  /** What the page shows; with `mp` the person gets notices by WeChat. */
  account: {
    readonly state: { readonly data: { readonly mp: WechatBinding | null } | null };
    load(): Promise<boolean>;
    /** Sends what WeChat gave when the person agreed. */
    bindWechat(code: string): Promise<void>;
  };
  done: string;
}

const getsNotices = ({ state }: Options['account']) => state.data?.mp?.subscribed === 1;

/**
 * Binds the person's WeChat account in two steps: first for signing in, then, in the mini program that WeChat opens,
 * for notices. The app learns of the second when the person comes back to it.
 */
export function useWechatBinding({ account, done }: Options) {
  const awaitingWechatBind = useRef(false);
  /** What this visit can still bring: somebody who refused, or just came back, has nothing new. */
  const isNew = useRef(false);

  const openBindPage = async () => {
    awaitingWechatBind.current = true;
    isNew.current ||= !getsNotices(account);
    const path = `${BIND_PAGE}?jwt_token=${AppStorage.getString('jwtToken')}`;
    const opened = await Wechat.openMiniProgram({ username: config.miniProgramAccount, path }).catch(() => false);
    if (!opened) showToast('打开微信失败，请重试');
  };

  const onWechatCode = async (code: string) => {
    const words = {
      running: '登录中...',
      otherwise: '绑定失败',
      tell: (message: string) => void showAppDialog({ message }),
    };
    if (!(await perform(() => account.bindWechat(code), words))) return;
    isNew.current = true;
    await openBindPage();
  };
  const { requestLogin } = useWechatSignIn({ onCode: onWechatCode, isFailure: ({ type }) => type === 'auth' });

  const checkWechatBound = async () => {
    showLoading();
    const isLoaded = await account.load();
    if (!isLoaded || !isNew.current || !getsNotices(account)) return;
    isNew.current = false;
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
