import { pushPage } from '../../pages/index.ts';
import { perform } from '../../ui/perform.ts';
import { DisplayNamePage, FaceVerifyConsentPage } from '../pages.ts';
import { faceVerifyStatusProvider, refreshFaceVerifyStatus } from './faceVerifyStatus.ts';
import { isIdentityVerified } from './recruiterCard.ts';

export async function openFaceVerify(): Promise<void> {
  await pushPage(<FaceVerifyConsentPage />);
  void refreshFaceVerifyStatus();
}

export const openDisplayName = () => pushPage(<DisplayNamePage />);

/** Leads to the check. Who has passed it isn't asked again only because the app couldn't learn of it. */
export async function proveIdentity(): Promise<void> {
  const { holder } = faceVerifyStatusProvider;
  const known = holder.state.data ? holder.state : await perform(() => holder.fresh(), { running: '加载中..' });
  if (known) await (isIdentityVerified(known.data) ? openDisplayName() : openFaceVerify());
}
