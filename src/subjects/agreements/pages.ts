/*
 * Hands `page` a loader with a dynamic import for each document, so a document's module is fetched
 * when its loader runs, not when this module is imported.
 */
import { page } from '../../pages/index.ts';

/** The app's legal documents. */
export const UserAgreementPage = page(async () => (await import('./UserAgreementPage.tsx')).UserAgreementPage);
export const PrivacyPolicyPage = page(async () => (await import('./PrivacyPolicyPage.tsx')).PrivacyPolicyPage);
export const FaceVerifyNoticePage = page(async () => (await import('./FaceVerifyNoticePage.tsx')).FaceVerifyNoticePage);
export const ValueAddedAgreementPage = page(
  async () => (await import('./ValueAddedAgreementPage.tsx')).ValueAddedAgreementPage,
);
