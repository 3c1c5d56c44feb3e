/*
 * Builds a job poster and hands it to WeChat. The sheet calls back with the chosen scene, then
 * logo and code are loaded, the poster is drawn from both, and the image is shared. A missing logo
 * is replaced, but without a code there is no poster.
 */
import { ResponseError } from '../net/index.ts';
import { checkWeChatInstalled, ensureWeChatRegistered, Wechat, type WechatScene } from '../platform/wechat.ts';
import type { JobRecord } from '../records/jobs.ts';
import { JobApi } from '../subjects/jobs/JobApi.ts';
import { loadPosterImage } from '../ui/media/posterImage.ts';
import { showPosterShareSheet } from '../ui/PosterShareSheet.tsx';
import { perform } from '../ui/perform.ts';
import { showToast } from '../ui/toast.tsx';
import companyPlaceholder from './company_placeholder.svg';
import { drawJobPoster, type SharedJob } from './drawJobPoster.ts';

async function loadLogo(logo: string | null | undefined): Promise<HTMLImageElement> {
  try {
    // The await belongs here: without it a failed load would leave the function as a rejection and
    // skip the catch.
    if (logo) return await loadPosterImage(logo, true);
  } catch (failure) {
    console.log('the poster goes without a logo', failure);
  }
  return loadPosterImage(companyPlaceholder, false);
}

async function loadCode(job: JobRecord | null): Promise<HTMLImageElement> {
  // A code that the job already carries saves the request; an empty one counts as none.
  const address = job?.mini_program_qrcode || (await JobApi.getJobQrCode(job?.id ?? null)).data;
  if (!address) throw new ResponseError(0, '小程序码获取失败，请稍后重试');
  return loadPosterImage(address, true);
}

async function shareJobPoster(shared: SharedJob, scene: WechatScene, close: () => void): Promise<void> {
  // Stops before any loading and leaves the sheet open, as close is not called on this path.
  if (!(await checkWeChatInstalled())) {
    showToast('检测到没有安装微信，请确定您已安装了微信');
    return;
  }
  const share = async () => {
    const logo = await loadLogo(shared.company?.logo);
    const code = await loadCode(shared.job);
    const poster = await drawJobPoster(shared, { logo, code });
    await ensureWeChatRegistered();
    // A refusal comes back as false, so it is turned into an error for perform to handle like the
    // others.
    if (!(await Wechat.shareImage(poster, scene))) throw new Error('WeChat did not take it');
  };
  await perform(share, { running: '加载中...', otherwise: '分享失败，请重试', tell: showToast });
  close();
}

/** Offers to send a job to WeChat as a poster with a code that leads back to it. */
export function showJobShareSheet(shared: SharedJob): Promise<void> {
  // Registers early so that sharing need not wait for it. A failure is dropped here because the
  // share awaits the registration again and reports it then.
  void ensureWeChatRegistered().catch(() => {});
  return showPosterShareSheet((scene, close) => shareJobPoster(shared, scene, close));
}
