/*
 * Confirms a sign-in on the web site in two requests. After the first frame the scanned text goes
 * to QrLoginApi.scan, and the uuid of the reply is kept; the confirm button then sends that uuid
 * to QrLoginApi.authorize. The page closes when the scan fails, when the authorization succeeds,
 * or when the person cancels.
 */
import { useRef } from 'preact/hooks';
import { ResponseError } from '../net/index.ts';
import { useAfterFirstFrame, useRoute } from '../pages/index.ts';
import { Page } from '../ui/Page.tsx';
import { perform } from '../ui/perform.ts';
import { ThemedButton } from '../ui/ThemedButton.tsx';
import { showToast } from '../ui/toast.tsx';
import { QrLoginApi } from './QrLoginApi.ts';
import { WebLoginPicture } from './scanPictures.tsx';
import { isWebLoginCode } from './webLoginCode.ts';

const SCAN_FAILED = '扫码失败，请重试';

/** Signs the person in on the web site whose code was scanned, once they say that it was them. */
export function QrLoginConfirmPage({ qrcode }: { qrcode: string }) {
  const route = useRoute();
  // Empty until the scan has been accepted. A ref is enough, because nothing on the screen depends
  // on it.
  const uuid = useRef('');

  const scan = async () => {
    // A text that isn't a login code is never sent: the reply stays null and the next line fails
    // it like a refused scan.
    const reply = isWebLoginCode(qrcode) ? await QrLoginApi.scan(qrcode) : null;
    // With || an empty msg falls back to the general text as well, which ?? would let through.
    if (!reply?.data?.uuid) throw new ResponseError(0, reply?.msg || SCAN_FAILED);
    uuid.current = reply.data.uuid;
  };
  const checkScan = async () => {
    const words = { running: '加载中...', otherwise: SCAN_FAILED, tell: showToast };
    // Without a uuid there is nothing to confirm, so the page doesn't stay open after a failed
    // scan.
    if (!(await perform(scan, words))) route.close();
  };
  useAfterFirstFrame(checkScan);

  const confirmLogin = async () => {
    const authorize = () => QrLoginApi.authorize(uuid.current);
    const words = { running: '加载中...', done: '登录成功', otherwise: '登录失败，请重试', tell: showToast };
    // Does nothing before the uuid is there. After a failure the page stays open with the uuid
    // kept, so the button can be pressed again.
    if (uuid.current && (await perform(authorize, words))) route.close();
  };

  return (
    <Page
      title="扫码登录"
      bottom={
        <div class="px-15 pb-20">
          <ThemedButton class="w-full h-49! text-16! font-medium!" label="确认登录" onClick={confirmLogin} />
          <button
            type="button"
            class="mt-6 w-full min-h-44 text-15 text-secondary active:opacity-50"
            onClick={() => route.close()}
          >
            取消登录
          </button>
        </div>
      }
    >
      <div class="pt-[min(60px,8vh)] px-30 text-center">
        <WebLoginPicture class="w-220 max-w-full mx-auto" />
        <h2 class="mt-30 text-20 font-semibold leading-[1.3]">登录确认</h2>
        <p class="mt-10 text-15 leading-[1.5] text-balance text-secondary">即将登录岚岫通，请确认是否本人操作</p>
      </div>
    </Page>
  );
}
