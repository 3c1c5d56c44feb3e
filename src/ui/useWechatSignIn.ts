import { useState } from 'preact/hooks';
import { useRoute, useSetUp } from '../pages/index.ts';
import {
  checkWeChatInstalled,
  ensureWeChatRegistered,
  Wechat,
  type WechatResponse,
  WechatResponseHub,
} from '../platform/wechat.ts';
import { showToast } from './toast.tsx';

const showRefusal = () => showToast('授权登录失败，请重试');

interface Options {
  onCode: (code: string) => unknown;
  /** Whether a response without a code is worth a word. */
  isFailure: (response: WechatResponse) => boolean;
}

/** While the page exists it hears what WeChat answers; `installed` says whether to offer it at all. */
export function useWechatSignIn({ onCode, isFailure }: Options) {
  const route = useRoute();
  const [installed, setInstalled] = useState(false);

  const setUpWechat = async () => {
    await ensureWeChatRegistered().catch(() => false);
    const answer = await checkWeChatInstalled();
    if (route.isOpen()) setInstalled(answer);
  };
  useSetUp(() => {
    void setUpWechat();
    return WechatResponseHub.listen((response) => {
      if (response.type === 'auth' && response.code) onCode(response.code);
      else if (isFailure(response)) showRefusal();
    });
  });

  const requestLogin = async () => {
    if (!(await Wechat.requestLogin().catch(() => false))) showRefusal();
  };
  return { installed, requestLogin };
}
