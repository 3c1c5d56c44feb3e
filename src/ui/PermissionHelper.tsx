import { AppStorage } from '../platform/AppStorage.ts';
import { AndroidDeviceInfoCache } from '../platform/device.ts';
import {
  openAppSettings,
  type PermissionKind,
  type PermissionStatus,
  permissionStatus,
  requestPermissionStatus,
} from '../platform/permissions.ts';
import { showAppDialog } from './dialog.tsx';
import { showOverlay } from './toast.tsx';

type Action = () => unknown;

/** Says what a permission is for while the phone asks; the returned function takes the notice away. */
const showPermissionNotice = (name: string, purpose: string): (() => void) =>
  showOverlay(
    'notice',
    <div class="h-full bg-black/30 px-20 pt-[calc(env(safe-area-inset-top)+20px)]">
      <div class="p-15 min-h-120 rounded-12 bg-surface shadow-lg flex flex-col justify-center gap-6">
        <h2 class="text-16 font-semibold">访问{name}权限使用说明：</h2>
        <p class="text-14 text-secondary">{purpose}</p>
      </div>
    </div>,
  );

const showPermissionDeniedDialog = (name: string): Promise<void> =>
  showAppDialog({
    height: 150,
    content: (
      <div class="text-left">
        <h2 class="mb-10 text-16 font-semibold">温馨提示：</h2>
        <p>岚岫通没有{name}访问权限，是否打开设置？</p>
      </div>
    ),
    cancelText: '取消',
    confirmText: '去设置',
    onConfirm: (close) => {
      close();
      return openAppSettings();
    },
  });

interface Gate {
  kind: PermissionKind;
  /** What the notice and the dialog call it. */
  name: string;
  dialogName: string;
  purpose: string;
  /** After these answers the dialog leads to the settings. */
  leadsToSettings: PermissionStatus[];
}

const REFUSED: PermissionStatus[] = ['denied', 'permanentlyDenied'];
const REFUSED_OR_PARTIAL: PermissionStatus[] = [...REFUSED, 'restricted', 'limited'];

async function pass(gate: Gate, onGranted: Action, onDenied?: Action): Promise<void> {
  if ((await permissionStatus(gate.kind).catch(() => 'unknown')) === 'granted') {
    await onGranted();
    return;
  }
  const closeNotice = showPermissionNotice(gate.name, gate.purpose);
  const answer = await requestPermissionStatus(gate.kind)
    .catch((): PermissionStatus => 'denied')
    .finally(closeNotice);
  if (answer === 'granted') {
    await onGranted();
    return;
  }
  if (gate.leadsToSettings.includes(answer)) void showPermissionDeniedDialog(gate.dialogName);
  if (answer === 'denied') await onDenied?.();
}

/** Since Android 13 pictures have a permission of their own. */
async function album(): Promise<Pick<Gate, 'kind' | 'name' | 'purpose'>> {
  const purpose = '用于选择图片，上传头像、相册等场景';
  const { sdk } = await AndroidDeviceInfoCache.get();
  return sdk > 32 ? { kind: 'photos', name: '相册', purpose } : { kind: 'storage', name: '存储', purpose };
}

/** Asks for what an action needs, and runs it only when the person agrees. */
export const PermissionHelper = {
  ensureAlbumPermission: async (onGranted: Action, onDenied?: Action): Promise<void> =>
    pass({ ...(await album()), dialogName: '相册、存储', leadsToSettings: REFUSED_OR_PARTIAL }, onGranted, onDenied),

  requestGallery: async (onGranted: Action): Promise<void> =>
    pass({ ...(await album()), dialogName: '相册', leadsToSettings: REFUSED }, onGranted),

  requestCamera: (onGranted: Action, purpose = '用于拍摄图片，上传头像、相册、发送相片等场景'): Promise<void> =>
    pass(
      {
        kind: 'camera',
        name: '相机',
        dialogName: '相机',
        purpose,
        leadsToSettings: REFUSED_OR_PARTIAL,
      },
      onGranted,
    ),

  isNotificationGranted: async (): Promise<boolean> => (await permissionStatus('notification')) === 'granted',

  /** After a login, and never a second time. Nothing depends on it, so a failure is no news. */
  async askNotificationPermissionOnce(): Promise<void> {
    try {
      if (['granted', 'limited'].includes(await permissionStatus('notification'))) return;
      if (AppStorage.getBool('pushNotifAsked')) return;
      await AppStorage.setBool('pushNotifAsked', true);
      await requestPermissionStatus('notification');
    } catch {}
  },
};
