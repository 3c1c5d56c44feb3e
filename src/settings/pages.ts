import { playVendors } from '../auth/pages.ts';
import { card, layer, page } from '../pages/index.ts';

export const JobReportPage = page(async () => (await import('./jobReport/JobReportPage.tsx')).JobReportPage);
export const CandidateMinePage = page(async () => (await import('./mine/CandidateMinePage.tsx')).CandidateMinePage);
export const CandidatePersonalInfoPage = page(
  async () => (await import('./mine/CandidatePersonalInfoPage.tsx')).CandidatePersonalInfoPage,
);
/** The foot of each side's own page. */
export const LicenceFooter = card(async () => (await import('./mine/LicenceFooter.tsx')).LicenceFooter);
export const SettingsPage = page(async () => (await import('./SettingsPage.tsx')).SettingsPage);
export const FeedbackPage = page(async () => (await import('./feedback/FeedbackPage.tsx')).FeedbackPage);
export const ThemeSettingPage = page(async () => (await import('./ThemeSettingPage.tsx')).ThemeSettingPage);
export const AboutPage = page(async () => (await import('./AboutPage.tsx')).AboutPage);
const BusinessLicencePage = page(async () => (await import('./licences/pages.tsx')).BusinessLicencePage);
const HrServiceLicencePage = page(async () => (await import('./licences/pages.tsx')).HrServiceLicencePage);
const TelecomLicencePage = page(async () => (await import('./licences/pages.tsx')).TelecomLicencePage);
/** What the law asks to be shown, for the links at the foot of a page. */
export const licences = [
  { title: '营业执照', Page: BusinessLicencePage },
  { title: '人力资源服务许可证', Page: HrServiceLicencePage },
  { title: '增值电信业务经营许可证', Page: TelecomLicencePage },
];
export const AccountManagementPage = page(async () => {
  await playVendors();
  return (await import('./AccountManagementPage.tsx')).AccountManagementPage;
});
export const AccountRemovalPage = page(async () => (await import('./AccountRemovalPage.tsx')).AccountRemovalPage);
/** Asks first; the person is at the start of the app then. */
export const askToLogOut = layer(async () => (await import('./askToLogOut.ts')).askToLogOut);
export const NotificationSettingsPage = page(
  async () => (await import('./notices/NotificationSettingsPage.tsx')).NotificationSettingsPage,
);
export const CompanyNotificationSettingsPage = page(
  async () => (await import('./notices/NotificationSettingsPage.tsx')).CompanyNotificationSettingsPage,
);
export const PushSettingsPage = page(async () => (await import('./notices/PushSettingsPage.tsx')).PushSettingsPage);
export const CompanyPushSettingsPage = page(
  async () => (await import('./notices/PushSettingsPage.tsx')).CompanyPushSettingsPage,
);
const loadWechatNotices = async () => {
  await playVendors();
  return import('./notices/WechatNoticeSettingsPage.tsx');
};
/** Whether news come by WeChat. */
export const WechatNoticeSettingsPage = page(async () => (await loadWechatNotices()).WechatNoticeSettingsPage);
export const CompanyWechatNoticeSettingsPage = page(
  async () => (await loadWechatNotices()).CompanyWechatNoticeSettingsPage,
);
