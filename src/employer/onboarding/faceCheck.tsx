import { pushPage } from '../../pages/index.ts';
import { asyncValue } from '../../state/index.ts';
import { FaceVerifyApi } from '../../subjects/account/FaceVerifyApi.ts';
import { perform } from '../../ui/perform.ts';
import { DisplayNamePage, FaceVerifyConsentPage } from '../pages.ts';
import { isIdentityVerified } from './recruiterCard.ts';

/** How the check of the recruiter's identity stands; none while that isn't known. */
export const faceVerifyStatusProvider = asyncValue(async () => (await FaceVerifyApi.getStatus()).data, { kept: false });

export const refreshFaceVerifyStatus = (): void => faceVerifyStatusProvider.invalidate();

export async function openFaceVerify(): Promise<void> {
  await pushPage(<FaceVerifyConsentPage />);
  refreshFaceVerifyStatus();
}

export async function openDisplayName(): Promise<void> {
  await pushPage(<DisplayNamePage />);
  refreshFaceVerifyStatus();
}

/** Leads to the check. Who has passed it isn't asked again only because the app couldn't learn of it. */
export async function proveIdentity(): Promise<void> {
  const load = async () => (await FaceVerifyApi.getStatus()).data;
  const check = faceVerifyStatusProvider.read().data ?? (await perform(load, { running: '加载中..' }));
  if (check) await (check !== true && isIdentityVerified(check) ? openDisplayName() : openFaceVerify());
}
