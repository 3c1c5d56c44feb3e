import { navigator, pushLocation } from '../pages/index.ts';
import { showAppDialog } from '../ui/dialog.tsx';
import { perform } from '../ui/perform.ts';
import { showToast } from '../ui/toast.tsx';

/** What its uses are sold as. */
type UsesGroup = 'RESUME_DIAGNOSIS' | 'COMPETITION_ANALYSIS';

/** The service refused because no uses are left, and not for another reason. */
export const isQuotaShortMessage = (message: string): boolean => /余额不足|权益|次数|额度|quota/i.test(message);

/** True when more uses were bought. */
export const openPackages = async (group: UsesGroup): Promise<boolean> =>
  (await pushLocation('/my/benefit', { group })) === true;

interface Refusal {
  group: UsesGroup;
  /** The titles when no uses are left, and for any other reason. */
  short: string;
  other: string;
  /** Told when nobody says why. */
  otherwise: string;
}

/** Has a report made and tells how it went, unless the person has left the page. */
export async function makeReport(make: () => Promise<string>, refusal: Refusal): Promise<void> {
  const page = navigator.top;
  const made = await perform(make, {
    otherwise: refusal.otherwise,
    tell: (reason) => page?.leaving || showRefusal(reason, refusal),
  });
  if (made) showToast(made);
}

/** Who has no uses left can buy some, and finds the reason again when they didn't. */
function showRefusal(message: string, { group, short, other }: Refusal): Promise<void> {
  if (!isQuotaShortMessage(message))
    return showAppDialog({ title: other, message, cancelText: '取消', confirmText: '我知道了' });
  return showAppDialog({
    ...{ title: short, message, cancelText: '取消', confirmText: '购买次数包' },
    onConfirm: async (close) => {
      if (await openPackages(group)) close();
    },
  });
}
