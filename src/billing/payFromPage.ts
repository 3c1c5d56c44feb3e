import type { useRoute } from '../pages/index.ts';
import { pause } from '../platform/host.ts';
import { perform } from '../ui/perform.ts';
import { showToast } from '../ui/toast.tsx';
import { choosePayMethod } from './PayMethodSheet.tsx';
import type { PayChannel } from './types.ts';

/** Long enough for what has to be said about money. */
const tell = (text: string) => showToast(text, 4000);

/** What a pay button does: asks how, pays, says what came of it, and closes the page when all went well. */
export async function payFromPage(
  route: ReturnType<typeof useRoute>,
  purchase: (channel: PayChannel) => Promise<string>,
  timeToRead = 1000,
): Promise<void> {
  const channel = await choosePayMethod();
  if (!channel) return;
  const pay = async () => {
    showToast(await purchase(channel));
    await pause(timeToRead);
  };
  if (await perform(pay, { running: '请求支付中...', tell })) route.close(true);
}
