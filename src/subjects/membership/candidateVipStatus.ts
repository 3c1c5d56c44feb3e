import { isLoggedIn } from '../../net/index.ts';
import { asyncValue } from '../../state/index.ts';
import { VipApi } from './VipApi.ts';

/** Asked for once and shown in many places: invalidate it when the membership may have changed. */
export const candidateVipStatusProvider = asyncValue(async () =>
  isLoggedIn() ? (await VipApi.getCandidateVipStatus()).data : null,
);
