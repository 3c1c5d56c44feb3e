import { showAppDialog } from '../ui/dialog.tsx';
import { settlement } from './settlement.ts';

const tell = (news: string[]) => showAppDialog({ message: news.join('\n'), confirmText: '知道了' });

/** Tells what became of payments whose end the person never heard. */
export const tellOfPayments = (): Promise<void> => settlement.holder.follow(tell).catch(() => {});
