import { page } from '../pages/index.ts';

export const SingleLineInputPage = page(async () => (await import('./SingleLineInputPage.tsx')).SingleLineInputPage);
export const SuggestInputPage = page(async () => (await import('./SuggestInputPage.tsx')).SuggestInputPage);
export const SchoolSuggestPage = page(async () => (await import('./SchoolSuggestPage.tsx')).SchoolSuggestPage);
export const JobNameSuggestPage = page(async () => (await import('./JobNameSuggestPage.tsx')).JobNameSuggestPage);
export const TextareaInputPage = page(async () => (await import('./TextareaInputPage.tsx')).TextareaInputPage);

export const CameraCapturePage = page(async () => (await import('./media/CameraCapturePage.tsx')).CameraCapturePage);
export const FilePreviewPage = page(async () => (await import('./media/FilePreviewPage.tsx')).FilePreviewPage);
export const ImageCropPage = page(async () => (await import('./media/ImageCropPage.tsx')).ImageCropPage);
export const PhotoViewerPage = page(async () => (await import('./media/PhotoViewerPage.tsx')).PhotoViewerPage);

/** The app's legal documents. */
export const UserAgreementPage = page(
  async () => (await import('./agreements/UserAgreementPage.tsx')).UserAgreementPage,
);
export const PrivacyPolicyPage = page(
  async () => (await import('./agreements/PrivacyPolicyPage.tsx')).PrivacyPolicyPage,
);
export const FaceVerifyNoticePage = page(
  async () => (await import('./agreements/FaceVerifyNoticePage.tsx')).FaceVerifyNoticePage,
);
export const ValueAddedAgreementPage = page(
  async () => (await import('./agreements/ValueAddedAgreementPage.tsx')).ValueAddedAgreementPage,
);
