import { useRef, useState } from 'preact/hooks';
import { useRoute, useSetUp } from '../../pages/index.ts';
import {
  checkWeChatInstalled,
  ensureWeChatRegistered,
  Wechat,
  type WechatResponse,
  WechatResponseHub,
} from '../../platform/wechat.ts';
import { showToast } from '../../ui/toast.tsx';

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
  const asked = useRef(false);

  const setUpWechat = async () => {
    await ensureWeChatRegistered().catch(() => false);
    const answer = await checkWeChatInstalled();
    if (route.isOpen()) setInstalled(answer);
  };
  useSetUp(() => {
    void setUpWechat();
    return WechatResponseHub.listen((response) => {
      const { type, code } = response;
      const isAnswer = asked.current;
      if (type === 'auth') asked.current = false;
      if (type !== 'auth' || !code) return isFailure(response) && showRefusal();
      // A code that this page didn't ask for belongs to another page, or names somebody else.
      if (isAnswer) onCode(code);
    });
  });

  const requestLogin = async () => {
    asked.current = true;
    if (!(await Wechat.requestLogin().catch(() => false))) showRefusal();
  };
  return { installed, requestLogin };
}
