import { pushPage } from '../../pages/index.ts';
import { showAppDialog } from '../../ui/dialog.tsx';
import { showCenterToast } from '../../ui/toast.tsx';
import { CompanyInfoPage } from '../pages.ts';

/** How the service begins to say that the company must tell more of itself before it may hire. */
const COMPANY_INCOMPLETE = '完善单位资料';

const showCompanyDataGateDialog = (message: string) =>
  showAppDialog({
    title: '单位资料需要完善',
    message,
    cancelText: '我知道了',
    confirmText: '去完善',
    onConfirm: (close) => {
      close();
      void pushPage(<CompanyInfoPage />);
    },
  });

/** Tells what became of a job, and what to do when it was not taken. */
export function tellOfJob(message: string): void {
  if (message.includes(COMPANY_INCOMPLETE)) void showCompanyDataGateDialog(message);
  else showCenterToast(message);
}
