import { useState } from 'preact/hooks';
import { useRoute } from '../pages/index.ts';
import { showLoadingText } from '../ui/toast.tsx';
import { CaptchaApi } from './CaptchaApi.ts';
import { showCaptchaPage } from './CaptchaPage.tsx';
import { showFailure } from './signIn.ts';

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
    const closeLoading = caption && showLoadingText(caption);
    try {
      await CaptchaApi.sendCode(account, captcha);
      return route.isOpen();
    } catch (failure) {
      showFailure(failure);
      return false;
    } finally {
      setSending(false);
      if (closeLoading) closeLoading();
    }
  };
  return [request, isSending];
}
