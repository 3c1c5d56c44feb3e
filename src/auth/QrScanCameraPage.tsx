/*
 * Opens the camera, reads a code from its picture and closes the page with the text. Each attempt
 * puts its own CodeScanner into a ref, and after waiting for the permission and for the camera it
 * gives up if a later attempt has replaced it or the page has closed. A failure swaps the preview
 * for a message with a retry button, and returning to the app then tries again too. ScanWindow
 * draws the frame and the hint over the preview.
 */
import { useEffect, useRef, useState } from 'preact/hooks';
import { useResumed, useRoute, useSetUp } from '../pages/index.ts';
import { type CameraController, CameraError } from '../platform/camera.ts';
import { haptic } from '../platform/haptics.ts';
import { Icon } from '../ui/Icon.tsx';
import { CameraPreview } from '../ui/media/CameraPreview.tsx';
import { PermissionHelper } from '../ui/PermissionHelper.tsx';
import { ScanWindowOverlay } from '../ui/ScanWindowOverlay.tsx';
import { ThemedButton } from '../ui/ThemedButton.tsx';
import { ThemedStatusBar } from '../ui/ThemedStatusBar.tsx';
import { CodeScanner, scanWindowOf } from './CodeScanner.ts';

/**
 * An empty description counts as none, so it gives the general message just as any other kind of
 * failure does.
 */
const messageOf = (failure: unknown) =>
  (failure instanceof CameraError && failure.description) || '相机打开失败，请重试';

/** Reads one code and closes with its text, whatever it says: whoever opened the page checks it. */
export function QrScanCameraPage() {
  const route = useRoute();
  const view = useRef<HTMLElement>(null);
  const scanner = useRef<CodeScanner>(undefined);
  const [camera, setCamera] = useState<CameraController | null>(null);
  const [failure, setFailure] = useState<string | null>(null);

  const onDetect = (text: string) => {
    scanner.current?.stop();
    haptic('pulse');
    route.close(text);
  };

  // Serves the first attempt, the retry button and the return to the app alike, so it begins by
  // stopping whatever scanner came before.
  const scan = async () => {
    scanner.current?.stop();
    const current = new CodeScanner();
    scanner.current = current;
    // Clearing the message brings the preview's branch back on the screen while this attempt is
    // still under way.
    setFailure(null);
    // The permission is reported through the callback, so the flag is true only if that ran before
    // the request ended.
    let mayLook = false;
    await PermissionHelper.requestCamera(() => {
      mayLook = true;
    }, '用于扫描二维码，登录网站、从电脑上传简历等场景');
    // The person may take any time to answer. An attempt that was overtaken meanwhile must not
    // open the camera or write its message over the newer one.
    if (scanner.current !== current || !route.isOpen()) return;
    if (!mayLook) return setFailure('没有使用相机的权限');
    try {
      const opened = await current.open();
      // Asked again, since opening the camera is another wait in which the page can close or a
      // retry can begin.
      if (scanner.current !== current || !route.isOpen()) return;
      if (!opened) return setFailure('未检测到可用相机');
      setCamera(opened);
      // The size is passed as a function, so it can be measured when needed instead of being fixed
      // now. A missing view counts as 0 by 0.
      const text = await current.read(() => ({
        width: view.current?.clientWidth ?? 0,
        height: view.current?.clientHeight ?? 0,
      }));
      if (text) onDetect(text);
    } catch (error) {
      // Stops this attempt's own scanner, which may no longer be the one in the ref; the message
      // is shown only if it still is.
      current.stop();
      if (scanner.current === current) setFailure(messageOf(error));
    }
  };

  // The clean-up reads the ref when it runs, so it stops the scanner of the latest attempt and not
  // that of the first.
  useSetUp(() => {
    void scan();
    return () => scanner.current?.stop();
  });
  // The permission may have been given in the phone's settings.
  useResumed(() => failure !== null && void scan());

  return (
    <ThemedStatusBar light>
      <main ref={view} class="relative h-full overflow-hidden bg-black text-white">
        {failure === null ? (
          <>
            {camera && <CameraPreview controller={camera} class="h-full" />}
            <ScanWindow />
          </>
        ) : (
          <div class="h-full px-30 flex flex-col items-center justify-center gap-20">
            <p role="alert" class="text-15 leading-[1.5] text-center text-balance">
              {failure}
            </p>
            <ThemedButton class="w-200" label="重试" onClick={scan} />
          </div>
        )}
        <button
          type="button"
          aria-label="返回"
          class="absolute left-15 top-[calc(env(safe-area-inset-top)+10px)] size-44 rounded-full grid place-items-center bg-black/40 active:opacity-60"
          onClick={() => route.close()}
        >
          <Icon name="back" size={24} />
        </button>
      </main>
    </ThemedStatusBar>
  );
}

/** Follows the size of the page. */
function ScanWindow() {
  const place = useRef<HTMLDivElement>(null);
  // At a width of 0 neither frame nor hint is drawn, so nothing shows in a wrong place before the
  // first measurement.
  const [size, setSize] = useState({ width: 0, height: 0 });
  useEffect(() => {
    // An observer also reports once when it starts to observe, which brings the first size without
    // any resize.
    const observer = new ResizeObserver(([entry]) => entry && setSize(entry.contentRect));
    if (place.current) observer.observe(place.current);
    return () => observer.disconnect();
  }, []);
  // The hint below starts 20 pixels under this window: with a top of 200 and a height of 250 it
  // stands at 470.
  const window = scanWindowOf(size);
  return (
    <div ref={place} class="absolute inset-0">
      {size.width > 0 && (
        <>
          <ScanWindowOverlay window={window} />
          <p class="absolute inset-x-0 px-30 text-center text-14" style={{ top: window.top + window.height + 20 }}>
            将二维码放入框内，即可自动扫描
          </p>
        </>
      )}
    </div>
  );
}
