import { showAppDialog } from '../ui/dialog.tsx';
import { paymentNews } from './purchase.ts';

/** True when there was something to tell. */
export async function tellOfPayments(): Promise<boolean> {
  const news = await paymentNews();
  if (news.length > 0) await showAppDialog({ message: news.join('\n'), confirmText: '知道了' });
  return news.length > 0;
}
