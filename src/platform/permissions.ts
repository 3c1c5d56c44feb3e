import { callHost, onPhone, pause, standIn } from './host.ts';

export type PermissionKind = 'camera' | 'photos' | 'storage' | 'notification';
export type PermissionStatus = 'granted' | 'denied' | 'permanentlyDenied' | 'restricted' | 'limited' | 'provisional';

type Statuses = Partial<Record<PermissionKind, PermissionStatus>>;

export const permissionStatus = async (kind: PermissionKind): Promise<PermissionStatus> =>
  (await callHost<PermissionStatus>('permissions', 'status', { kind })) ?? 'denied';

/** Lets the phone ask; waits for as long as the person takes to answer. */
const requestPermission = async (kinds: PermissionKind[]): Promise<Statuses> =>
  (await callHost<Statuses>('permissions', 'request', { kinds }, 0)) ?? {};

/** What the phone says nothing about is denied. */
export const requestPermissionStatus = async (kind: PermissionKind): Promise<PermissionStatus> =>
  (await requestPermission([kind]))[kind] ?? 'denied';

/** The app's own page in the phone's settings, or the one for its notifications; false when it did not open. */
export const openAppSettings = async (page: 'app' | 'notification' = 'app'): Promise<boolean> =>
  (await callHost<boolean>('permissions', 'openSettings', { page }).catch(() => false)) === true;

/** In a browser: what the next question is answered with. What was answered once stays. */
export const permissionAnswer: { next: PermissionStatus; given: Statuses } = { next: 'granted', given: {} };

if (!onPhone()) {
  standIn('permissions', {
    status: (args) => permissionAnswer.given[(args as { kind: PermissionKind }).kind] ?? 'denied',
    request: async (args) => {
      await pause(600);
      for (const kind of (args as { kinds: PermissionKind[] }).kinds)
        permissionAnswer.given[kind] = permissionAnswer.next;
      return permissionAnswer.given;
    },
    openSettings: (args) => {
      if ((args as { page: string }).page === 'notification') {
        permissionAnswer.given.notification = permissionAnswer.next;
        document.dispatchEvent(new Event('visibilitychange'));
      }
      return true;
    },
  });
}
