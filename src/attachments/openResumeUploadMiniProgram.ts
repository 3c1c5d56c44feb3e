/*
 * Opens the resume upload page of the WeChat mini program, handing the stored session token over
 * in the page's path. Each way of failing shows its own toast and gives false, so callers needn't
 * report it again.
 */
import { AppStorage } from '../platform/AppStorage.ts';
import { config } from '../platform/config.ts';
import { checkWeChatInstalled, ensureWeChatRegistered, Wechat } from '../platform/wechat.ts';
import { showToast } from '../ui/toast.tsx';

const UPLOAD_PAGE = '/packageUser/pages/resume/attachment/wechat/index';

/** Leaves the upload to the WeChat mini program; true when WeChat has opened. */
export async function openResumeUploadMiniProgram(): Promise<boolean> {
  if (!(await checkWeChatInstalled())) {
    showToast('请先安装微信客户端');
    return false;
  }
  // A registration or launch that throws counts the same as one that answers false.
  const opened = await openUploadPage().catch(() => false);
  if (!opened) showToast('打开微信失败，请重试');
  return opened;
}

async function openUploadPage(): Promise<boolean> {
  await ensureWeChatRegistered();
  return Wechat.openMiniProgram({
    username: config.miniProgramAccount,
    path: `${UPLOAD_PAGE}?jwt_token=${AppStorage.getString('jwtToken')}`,
  });
}
