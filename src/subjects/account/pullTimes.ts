import { AppStorage } from '../../platform/AppStorage.ts';

type PullTimeKey =
  'doctorPullNewJobsTime' | 'doctorPullGonggaoTime' | 'doctorPullGongshiTime' | 'doctorPullSubscribeTime';

/** Remembers that a list was just looked at, in local time: the service counts what is new since then. */
export function rememberPull(key: PullTimeKey): void {
  const now = Date.now();
  const local = new Date(now - new Date(now).getTimezoneOffset() * 60_000);
  void AppStorage.setString(key, local.toISOString().replace('T', ' ').replace('Z', ''));
}
