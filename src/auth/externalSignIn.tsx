import type { VNode } from 'preact';
import { pushPage, useRoute } from '../pages/index.ts';
import type { WechatResponse } from '../platform/wechat.ts';
import type { LoginResult } from '../records/account.ts';
import { useWechatSignIn } from '../subjects/account/useWechatSignIn.ts';
import { useOneAtATime } from '../ui/oneAtATime.ts';
import { showLoadingText, showToast } from '../ui/toast.tsx';
import { type LoginPageState, loginPageProvider } from './LoginPageNotifier.ts';
import type { ThirdPartyAuthData } from './records.ts';
import { WechatBindMobilePage } from './WechatBindMobilePage.tsx';

interface Steps {
  page: { isOpen(): boolean };
  exchange: () => Promise<LoginPageState | null>;
  onUser: (user: LoginResult) => void;
  /** For an account that belongs to nobody yet; null when it can't be bound. */
  bindPage: (authData: ThirdPartyAuthData | null) => VNode | null;
}

/** What WeChat or Huawei vouched for becomes a signed-in user, or a number has to be bound first. */
export async function finishExternalSignIn({ page, exchange, onUser, bindPage }: Steps): Promise<void> {
  const closeLoading = showLoadingText('登录中...');
  const found = await exchange().finally(closeLoading);
  if (found?.loginUser) {
    showToast('登录成功');
    onUser(found.loginUser);
  } else if (found && page.isOpen()) {
    const next = bindPage(found.authData);
    showToast(next ? '授权成功，请绑定手机号' : '授权登录失败，请重试');
    if (next) void pushPage(next);
  }
}

const wechatBindPage = (authData: ThirdPartyAuthData | null): VNode | null =>
  authData?.openid || authData?.unionid ? (
    <WechatBindMobilePage openid={authData.openid ?? ''} unionid={authData.unionid ?? ''} />
  ) : null;

/** Signing in with WeChat, on either sign-in page. */
export function useWechatWay(onUser: Steps['onUser'], isFailure: (response: WechatResponse) => boolean) {
  const page = useRoute();
  const [finishWechatSignIn] = useOneAtATime((code: string) => {
    const exchange = () => loginPageProvider.holder.wechatLogin(code);
    return finishExternalSignIn({ page, exchange, onUser, bindPage: wechatBindPage });
  });
  return useWechatSignIn({ onCode: finishWechatSignIn, isFailure });
}
