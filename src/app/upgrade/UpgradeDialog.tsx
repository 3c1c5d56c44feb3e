import { useBackGuard, useWatch } from '../../pages/index.ts';
import { endProcess, openOutside } from '../../platform/outside.ts';
import { valueCell } from '../../state/index.ts';
import { showAppDialog } from '../../ui/dialog.tsx';
import { oneAtATime } from '../../ui/oneAtATime.ts';
import { showCenterToast } from '../../ui/toast.tsx';
import type { AppUpdateInfo } from './AppUpdateInfo.ts';
import { downloadAndVerifyApk, installApkOrToast } from './upgradePackage.ts';

/** How much of the package has come, from 0 to 1; null while none is on its way. */
const progress = valueCell<number | null>(null, { ofDevice: true });

/** Addresses come from outside, so only those of a browser or a shop are opened. */
const openShop = async (url: string): Promise<boolean> => /^(https?|[a-z]*market):/i.test(url) && openOutside(url);

/** What "立即更新" does, as often as it is tapped; all of it ends with the dialog. */
function upgradeAction(info: AppUpdateInfo, closed: AbortSignal) {
  let path = '';
  const showProgress = (part: number | null) => progress.holder.setState(part);

  const download = async () => {
    showProgress(0);
    try {
      path = await downloadAndVerifyApk(info.download_url, closed, info.apk_md5, showProgress);
    } catch (error) {
      if (closed.aborted) return;
      console.log(`[upgrade] download failed: ${error}`);
      showCenterToast('下载失败，请重试');
    } finally {
      showProgress(null);
    }
  };

  return async (close: () => void) => {
    if (!info.bringsPackage) {
      if (!(await openShop(info.market_url || info.download_url))) showCenterToast('打开失败，请稍后重试');
      else if (!info.force) close();
      return;
    }
    if (path === '') await download();
    if (path !== '' && !closed.aborted) await installApkOrToast(path);
  };
}

/** A forced one leaves no way past it: it is taken, or the app ends. */
export async function showUpgradeDialog(info: AppUpdateInfo, ignoreToday: () => void): Promise<void> {
  const dialog = new AbortController();
  const upgrade = oneAtATime(upgradeAction(info, dialog.signal));
  await showAppDialog({
    title: info.title,
    content: <UpgradeDialogContent info={info} />,
    confirmText: '立即更新',
    cancelText: info.force ? '退出应用' : '以后再说',
    dismissible: !info.force,
    // Not waited for: a download can be given up, unlike what else is confirmed.
    onConfirm: (close) => void upgrade(close),
    onCancel: info.force ? endProcess : ignoreToday,
  });
  dialog.abort();
}

function UpgradeDialogContent({ info }: { info: AppUpdateInfo }) {
  useBackGuard(() => !info.force);
  return (
    <>
      <p class="text-16 leading-[1.3] font-medium text-secondary">新版本 v{info.version_name}</p>
      <div class="mt-12 max-h-200 overflow-y-auto pb-20 text-left leading-[1.6] [mask-image:linear-gradient(#000_calc(100%-20px),transparent)]">
        {info.modify_content}
      </div>
      <DownloadProgress />
    </>
  );
}

function DownloadProgress() {
  const part = useWatch(progress);
  if (part === null) return null;
  const percentage = `${Math.round(part * 100)}%`;
  return (
    <div class="mt-16" role="progressbar" aria-label="下载进度" aria-valuenow={Math.round(part * 100)}>
      <div class="h-6 rounded-4 bg-second overflow-hidden">
        <div class="h-full bg-brand origin-left" style={{ transform: `scaleX(${part})` }} />
      </div>
      <p class="mt-6 text-16 leading-[1.3] font-medium text-secondary tabular-nums">{percentage}</p>
    </div>
  );
}
