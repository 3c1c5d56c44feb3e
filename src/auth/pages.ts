import { plainPage } from '../ui/PlainPage.tsx';

export const QrScanCameraPage = plainPage('QrScanCameraPage');
export const QrLoginConfirmPage = plainPage<{ content: string }>('QrLoginConfirmPage');
export const ChangeEmailPage = plainPage('ChangeEmailPage');
export const LoginPage = plainPage('LoginPage');
export const PasswordLoginPage = plainPage('PasswordLoginPage');
export const WechatBindMobilePage = plainPage<{ openid: string; unionid: string }>('WechatBindMobilePage');
