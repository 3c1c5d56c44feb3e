import { pause } from '../platform/host.ts';
import { perform } from '../ui/perform.ts';
import { showToast } from '../ui/toast.tsx';
import { choosePayMethod } from './PayMethodSheet.tsx';
import type { PayChannel } from './types.ts';

/** Long enough for what has to be said about money. */
const tell = (text: string) => showToast(text, 4000);

/**
 * What a pay button does: asks how, pays, and says what came of it. True when all went well and the person, who had that
 * much time to read it, is still on the page.
 */
export async function payFromPage(purchase: (by: PayChannel) => Promise<string>, timeToRead = 0): Promise<boolean> {
  const channel = await choosePayMethod();
  if (!channel) return false;
  const pay = async () => {
    showToast(await purchase(channel));
    await pause(timeToRead);
  };
  return (await perform(pay, { running: '请求支付中...', tell })) !== null;
}
