import type { useRoute } from '../pages/index.ts';
import { pause } from '../platform/host.ts';
import { showLoadingText, showToast } from '../ui/toast.tsx';
import type { PurchaseOutcome } from './AssetPackagesController.ts';
import { choosePayMethod } from './PayMethodSheet.tsx';
import type { PayChannel } from './PaymentService.ts';

/** What a pay button does: asks how, pays, says what came of it, and closes the page when all went well. */
export async function payFromPage(
  route: ReturnType<typeof useRoute>,
  purchase: (channel: PayChannel) => Promise<PurchaseOutcome>,
  timeToRead = 1000,
): Promise<void> {
  const channel = await choosePayMethod();
  if (!channel) return;
  const hideLoading = showLoadingText('请求支付中...');
  try {
    const { success, message } = await purchase(channel);
    hideLoading();
    showToast(message);
    if (!success) return;
    await pause(timeToRead);
    if (route.isOpen()) route.close(true);
  } finally {
    hideLoading();
  }
}
