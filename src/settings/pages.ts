import { playVendors } from '../auth/pages.ts';
import { page } from '../pages/index.ts';
import { plainPage } from '../ui/PlainPage.tsx';

export const JobReportPage = page(async () => (await import('./JobReportPage.tsx')).JobReportPage);
export const CandidateMinePage = plainPage('CandidateMinePage');
export const SettingsPage = plainPage('SettingsPage');
export const FeedbackPage = plainPage('FeedbackPage');
export const ThemeSettingPage = plainPage('ThemeSettingPage');
export const AboutPage = page(async () => (await import('./AboutPage.tsx')).AboutPage);
export const BusinessLicencePage = plainPage('BusinessLicencePage');
export const HrServiceLicencePage = plainPage('HrServiceLicencePage');
export const TelecomLicencePage = plainPage('TelecomLicencePage');
export const AccountManagementPage = page(async () => {
  await playVendors();
  return (await import('./AccountManagementPage.tsx')).AccountManagementPage;
});
export const AccountRemovalPage = plainPage('AccountRemovalPage');
/** Whether news of the candidate's applications come by WeChat. */
export const WechatNoticeSettingsPage = plainPage('WechatNoticeSettingsPage');
