/*
 * Shows the hosted captcha page in a frame and closes with the result that the page sends over a
 * bridge. Loading counts as failed after a time limit, when the address can't be reached, or when
 * the page reports a load error. A failure replaces the frame with a retry button, and pressing it
 * clears the flag, which starts the loading watch again and mounts a new frame.
 */
import { useEffect, useRef, useState } from 'preact/hooks';
import { pushPage, useRoute, useSetUp } from '../pages/index.ts';
import { allowCrossSiteCookies, hostedPage, onBridgeMessage, openBridge } from '../platform/hostedPage.ts';
import { Page } from '../ui/Page.tsx';
import { ThemedButton } from '../ui/ThemedButton.tsx';
import { readCaptchaMessage } from './captchaMessage.ts';
import type { CaptchaResult } from './records.ts';

/**
 * In milliseconds, so 20 seconds.
 */
const LOAD_LIMIT = 20_000;
const BRIDGE = 'CaptchaBridge';

/** Null when it was closed without being passed: then nothing is sent, and nothing needs to be said. */
export const showCaptchaPage = (): Promise<CaptchaResult | null> => pushPage<CaptchaResult>(<CaptchaPage />);

function CaptchaPage() {
  const route = useRoute();
  // Kept in state so that the frame, the bridge and the listener share one page object across
  // renders.
  const [page] = useState(() => hostedPage('/app-captcha.html'));
  const { url } = page;
  const [bridged, setBridged] = useState(false);
  const [failed, setFailed] = useState(false);
  const loadTimer = useRef<ReturnType<typeof setTimeout>>(undefined);

  useEffect(() => {
    if (failed) return;
    console.log(`[CaptchaWebView] 页面开始加载: ${url}`);
    loadTimer.current = setTimeout(() => setFailed(true), LOAD_LIMIT);
    const left = new AbortController();
    // A frame doesn't tell that its page can't be reached.
    fetch(url, { mode: 'no-cors', signal: left.signal }).catch((error) => {
      // Leaving aborts the request, which also rejects it; that must not be taken for a failed
      // load.
      if (left.signal.aborted) return;
      console.log(`[CaptchaWebView] 托管页加载失败: ${error}`);
      setFailed(true);
    });
    // Runs when the page closes and also when loading fails, so a retry doesn't inherit an old
    // timer or request.
    return () => {
      clearTimeout(loadTimer.current);
      left.abort();
    };
  }, [failed]);

  useSetUp(() => {
    void allowCrossSiteCookies();
    // The frame is rendered only after this, so its page can't send messages before the bridge is
    // open.
    void openBridge(BRIDGE, page).then(() => setBridged(true));
    return onBridgeMessage(BRIDGE, page, (text) => {
      const message = readCaptchaMessage(text);
      if ('result' in message) return route.close(message.result);
      // From here on the person may take any time to solve the puzzle.
      if (message.event === 'ready') clearTimeout(loadTimer.current);
      if (message.event === 'load-error') {
        console.log(`[CaptchaWebView] 官方脚本加载失败 detail=${message.detail}`);
        setFailed(true);
      }
    });
  });

  return (
    <Page title="安全验证" divider>
      {failed ? (
        <div class="h-full px-15 flex flex-col items-center justify-center gap-20">
          <p role="alert" class="text-14 leading-[1.45] text-center">
            安全验证加载失败，请检查网络后重试
          </p>
          <ThemedButton label="重新加载" onClick={() => setFailed(false)} />
        </div>
      ) : (
        bridged && (
          <iframe
            title="安全验证"
            src={url}
            class="block w-full h-full border-0"
            onLoad={() => console.log(`[CaptchaWebView] 页面加载完成: ${url}`)}
          />
        )
      )}
    </Page>
  );
}
