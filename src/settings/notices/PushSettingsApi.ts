/*
 * Builds the calls for the push settings of both roles from one factory, which differ in path,
 * kinds and reply classes. One call reads the settings; the other two change them.
 */
import { api } from '../../net/index.ts';
import {
  type CandidatePushKind,
  CandidatePushSettingsResponse,
  CandidatePushSwitchResponse,
  type EmployerPushKind,
  EmployerPushSettingsResponse,
  EmployerPushSwitchResponse,
  type PushKind,
  type PushSetting,
  type PushSettings,
} from './records.ts';

/**
 * Accepts a class by what its instances hold, whatever its constructor takes, so that each role
 * can pass its own reply classes.
 */
type Reply<T> = (abstract new (...args: never[]) => { data: T | null }) & { fromJson(json: unknown): unknown };

/** Every change answers with all switches as they are now. */
const pushSettingsApi = <Kind extends PushKind>(
  path: string,
  settings: Reply<PushSettings>,
  switches: Reply<PushSetting & Record<Kind, number | null>>,
) => ({
  settings: () => api.get(`${path}/setting`, null, settings),
  // The switch and its new position are part of the path: "sms" and true give `/sms/enabled` after
  // the role's path.
  switchKind: (kind: Kind, isOn: boolean) =>
    api.get(`${path}/${kind}/${isOn ? 'enabled' : 'disabled'}`, null, switches),
  setDisturbTime: (disturb_begin: number, disturb_end: number) =>
    api.put(`${path}/disturb_time`, { disturb_begin, disturb_end }, switches),
});

export type PushSettingsApi<Kind extends PushKind> = ReturnType<typeof pushSettingsApi<Kind>>;

export const CandidatePushSettingsApi = pushSettingsApi<CandidatePushKind>(
  '/v3/push/doctor_account',
  CandidatePushSettingsResponse,
  CandidatePushSwitchResponse,
);
export const EmployerPushSettingsApi = pushSettingsApi<EmployerPushKind>(
  '/v3/push/company_account',
  EmployerPushSettingsResponse,
  EmployerPushSwitchResponse,
);
