/*
 * Declares the sign-in pages without loading them: each loader imports its module dynamically, so
 * the code is fetched only when the loader runs. Some loaders prepare the browser first, and they
 * await that step so that it is finished before the page's module is imported.
 */
import { page } from '../pages/index.ts';
import { onPhone } from '../platform/host.ts';

/**
 * Outside the phone the screen may stand in for a camera. `lendScreen` changes nothing where a
 * video input exists or the browser can't capture a screen.
 */
export const QrScanCameraPage = page(async () => {
  if (!onPhone()) await (await import('./screenAsCamera.ts')).lendScreen();
  return (await import('./QrScanCameraPage.tsx')).QrScanCameraPage;
});
export const QrLoginConfirmPage = page(async () => (await import('./QrLoginConfirmPage.tsx')).QrLoginConfirmPage);
export const PcUploadPage = page(async () => (await import('./PcUploadPage.tsx')).PcUploadPage);
export const ChangeEmailPage = page(async () => (await import('./changeAccountPages.tsx')).ChangeEmailPage);
export const ChangeMobilePage = page(async () => (await import('./changeAccountPages.tsx')).ChangeMobilePage);

/** In a browser: WeChat and the other vendors, for pages that need them. */
export const playVendors = async (): Promise<void> => {
  // Imported for its effects alone; a module runs once, so later calls repeat nothing.
  if (!onPhone()) await import('./vendorsInBrowser.tsx');
};

export const LoginPage = page(async () => {
  await playVendors();
  return (await import('./LoginPage.tsx')).LoginPage;
});
export const PasswordLoginPage = page(async () => {
  await playVendors();
  return (await import('./PasswordLoginPage.tsx')).PasswordLoginPage;
});
export const WechatBindMobilePage = page(async () => (await import('./WechatBindMobilePage.tsx')).WechatBindMobilePage);
