/*
 * Opens the two ways to customer service, the phone's dialler and the WeChat chat, and tells the
 * person in a toast when either doesn't open.
 */
import { playVendors } from '../../auth/pages.ts';
import { config } from '../../platform/config.ts';
import { checkWeChatInstalled, Wechat } from '../../platform/wechat.ts';
import { openDialler } from '../../ui/phoneCall.tsx';
import { showBottomActionSheet } from '../../ui/sheet.tsx';
import { showCenterToast, showToast } from '../../ui/toast.tsx';

async function dialServiceHotline(): Promise<void> {
  // The dialler gets the number without the hyphens it is displayed with: "12-34" becomes "1234".
  const isCalling = await openDialler(config.serviceHotline.replaceAll('-', ''));
  if (!isCalling) showToast('手机号异常，不能拨打电话');
}

/** Asks before it dials: a thumb that scrolls brushes the line with the number easily. */
export const offerServiceHotline = (): Promise<void> =>
  showBottomActionSheet([{ label: '拨打电话', onClick: dialServiceHotline }]);

export async function openWechatCustomerService(): Promise<void> {
  await playVendors();
  if (!(await checkWeChatInstalled())) return showCenterToast('请先安装微信');
  const { wechatCorpId, customerServiceUrl } = config;
  // A rejected call becomes false, so it ends in the same toast as an answer of false.
  const opened = await Wechat.openCustomerService(wechatCorpId, customerServiceUrl).catch(() => false);
  if (!opened) showToast('打开微信失败，请重试');
}
