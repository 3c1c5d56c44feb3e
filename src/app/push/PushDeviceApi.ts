import { api, apiAs, type Credentials, isEmployerUser } from '../../net/index.ts';
import { DynamicApiResponse } from '../../records/replies.ts';

const pushDeviceApi = (path: string) => ({
  register: (device: { brand: string; device_id: string; push_token: string; app_version: string }) =>
    api.post(path, device, DynamicApiResponse),
  /** Signed by whoever had the phone: at a sign-out the phone itself knows nobody any more. */
  unregister: (device: { brand: string; device_id: string }, owner: Credentials) =>
    apiAs(owner).delete(path, device, DynamicApiResponse),
});

const CandidatePushDeviceApi = pushDeviceApi('/v1/candidate/push/device');
const EmployerPushDeviceApi = pushDeviceApi('/v1/employer/push/device');

/** People are notified in the role in which their phone was registered. */
export const pushDeviceApiForRole = () => (isEmployerUser() ? EmployerPushDeviceApi : CandidatePushDeviceApi);
