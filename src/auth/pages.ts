import { plainPage } from '../ui/PlainPage.tsx';
import type { CaptchaResult } from './records.ts';

export const QrScanCameraPage = plainPage('QrScanCameraPage');
export const QrLoginConfirmPage = plainPage<{ content: string }>('QrLoginConfirmPage');
export const ChangeEmailPage = plainPage('ChangeEmailPage');
export const LoginPage = plainPage('LoginPage');
export const PasswordLoginPage = plainPage('PasswordLoginPage');
export const WechatBindMobilePage = plainPage<{ openid: string; unionid: string }>('WechatBindMobilePage');

/** What the service asks for before it sends a code; null when the person went back. */
export const showCaptchaPage = async (): Promise<CaptchaResult | null> =>
  (await import('./CaptchaPage.tsx')).showCaptchaPage();
