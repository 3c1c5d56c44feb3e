import { useState } from 'preact/hooks';
import { useRoute } from '../pages/index.ts';
import { perform } from '../ui/perform.ts';
import { CaptchaApi } from './CaptchaApi.ts';
import { showCaptchaPage } from './CaptchaPage.tsx';

/**
 * Sends a code to an account once the security check is passed. True when it is on its way and the page that asked is
 * still there; a failure has been told. With a caption the screen is covered while the code is sent.
 */
export function useCodeRequest(caption?: string): [request: (account: string) => Promise<boolean>, isSending: boolean] {
  const route = useRoute();
  const [isSending, setSending] = useState(false);
  const request = async (account: string) => {
    const captcha = await showCaptchaPage();
    if (!captcha || !route.isOpen()) return false;
    setSending(true);
    const words = { running: caption, otherwise: '其他错误' };
    const isSent = await perform(() => CaptchaApi.sendCode(account, captcha), words);
    setSending(false);
    return isSent !== null;
  };
  return [request, isSending];
}
