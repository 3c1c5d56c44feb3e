import { pushPage } from '../../pages/index.ts';
import { asyncValue } from '../../state/index.ts';
import { FaceVerifyApi } from '../../subjects/account/FaceVerifyApi.ts';
import { DisplayNamePage, FaceVerifyConsentPage } from '../pages.ts';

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
