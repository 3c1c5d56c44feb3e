import { callHost, onPhone, standIn } from './host.ts';

/** Whether another app of the phone can open the address: a web page, a "tel:" number. */
export const canLaunch = async (url: string): Promise<boolean> =>
  (await callHost<boolean>('launcher', 'canLaunch', { url }).catch(() => false)) === true;

/** Opens the address outside the app; false when nothing took it. */
export const launch = async (url: string): Promise<boolean> =>
  (await callHost<boolean>('launcher', 'launch', { url }).catch(() => false)) === true;

if (!onPhone()) {
  const opens = (url: string) => /^(https?:\/\/.+|mailto:.+|tel:[+\d]([\d\s-]|%20){2,})$/.test(url);
  standIn('launcher', {
    canLaunch: (args) => opens((args as { url: string }).url),
    launch: (args) => {
      const { url } = args as { url: string };
      if (!opens(url)) return false;
      if (url.startsWith('http')) window.open(url, '_blank', 'noopener');
      else window.location.href = url;
      return true;
    },
  });
}
