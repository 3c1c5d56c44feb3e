import { canLaunch, launch } from '../platform/launcher.ts';
import { showAppDialog } from './dialog.tsx';
import { showCenterToast, showToast } from './toast.tsx';

/** Opens the phone's dialler; false when it can't take the number. */
export async function openDialler(number: string): Promise<boolean> {
  const url = `tel:${encodeURIComponent(number)}`;
  return (await canLaunch(url)) && (await launch(url));
}

export async function dialPhoneNumber(number: string): Promise<void> {
  if (!(await openDialler(number))) showCenterToast('拨打电话失败');
}

/** Names the person and the number first; the dialog stays open behind the dialler. */
export function showPhoneCallDialog(contact: { name: string; phone: string }): void {
  void showAppDialog({
    title: '温馨提示',
    content: (
      <p class="text-14 leading-[1.45]">
        手机联系{contact.name} <span class="text-link">{contact.phone}</span>
      </p>
    ),
    cancelText: '取消',
    onConfirm: async () => {
      if (!(await openDialler(contact.phone))) showToast('手机号异常，不能拨打电话');
    },
  });
}
