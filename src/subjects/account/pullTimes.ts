import { AppStorage } from '../../platform/AppStorage.ts';
import { clockInChina } from '../../records/chinaTime.ts';

type PullTimeKey =
  'doctorPullNewJobsTime' | 'doctorPullGonggaoTime' | 'doctorPullGongshiTime' | 'doctorPullSubscribeTime';

/** Remembers that a list was just looked at: the service counts what is new since then. */
export const rememberPull = (key: PullTimeKey): void => void AppStorage.setString(key, clockInChina());
