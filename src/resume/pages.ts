import { card, page } from '../pages/index.ts';

export const ResumeTemplateListPage = page(
  async () => (await import('./templates/ResumeTemplateListPage.tsx')).ResumeTemplateListPage,
);
export const ResumeTemplatePreviewPage = page(
  async () => (await import('./templates/ResumeTemplatePreviewPage.tsx')).ResumeTemplatePreviewPage,
);
/** For the page that sells the membership. */
export const MemberTemplates = card(async () => (await import('./templates/MemberTemplates.tsx')).MemberTemplates);
/** For the room that is paid for them. */
export const templateOrderStatus = async (orderNumber: string): Promise<string> =>
  (await import('./templates/ResumeTemplateApi.ts')).templateOrderStatus(orderNumber);
export const MyResumePage = page(async () => (await import('./MyResumePage.tsx')).MyResumePage);
export const ResumeBasicInfoPage = page(
  async () => (await import('./editor/ResumeBasicInfoPage.tsx')).ResumeBasicInfoPage,
);
export const ResumeIdentityTypePage = page(
  async () => (await import('./editor/ResumeIdentityTypePage.tsx')).ResumeIdentityTypePage,
);
export const ResumeHopePage = page(async () => (await import('./editor/ResumeHopePage.tsx')).ResumeHopePage);
export const ResumeWorkHistoryPage = page(
  async () => (await import('./editor/ResumeWorkHistoryPage.tsx')).ResumeWorkHistoryPage,
);
export const ResumeEducationPage = page(
  async () => (await import('./editor/ResumeEducationPage.tsx')).ResumeEducationPage,
);
export const CertificateListPage = page(async () => (await import('./CertificateListPage.tsx')).CertificateListPage);
export const LanguageCertificatePage = page(
  async () => (await import('./editor/certificatePages.tsx')).LanguageCertificatePage,
);
export const PracticeCertificatePage = page(
  async () => (await import('./editor/certificatePages.tsx')).PracticeCertificatePage,
);
export const TrainingCertificatePage = page(
  async () => (await import('./editor/certificatePages.tsx')).TrainingCertificatePage,
);
export const TitleCertificatePage = page(
  async () => (await import('./editor/certificatePages.tsx')).TitleCertificatePage,
);
export const ResumeAwardPage = page(async () => (await import('./editor/achievementPages.tsx')).ResumeAwardPage);
export const ThesisListPage = page(async () => (await import('./achievementLists.tsx')).ThesisListPage);
export const ThesisEditPage = page(async () => (await import('./editor/achievementPages.tsx')).ThesisEditPage);
export const ResearchProjectListPage = page(
  async () => (await import('./achievementLists.tsx')).ResearchProjectListPage,
);
export const ResearchProjectEditPage = page(
  async () => (await import('./editor/achievementPages.tsx')).ResearchProjectEditPage,
);
export const PatentListPage = page(async () => (await import('./achievementLists.tsx')).PatentListPage);
export const PatentEditPage = page(async () => (await import('./editor/achievementPages.tsx')).PatentEditPage);
export const BlockedCompaniesPage = page(async () => (await import('./BlockedCompaniesPage.tsx')).BlockedCompaniesPage);
/** Also opened from the settings. */
export const ResumeVisibilityPage = page(async () => (await import('./ResumeVisibilityPage.tsx')).ResumeVisibilityPage);
export const AvatarEditPage = page(async () => (await import('./AvatarEditPage.tsx')).AvatarEditPage);
export const ResumePreviewPage = page(async () => (await import('./ResumePreviewPage.tsx')).ResumePreviewPage);
export const NumberInputPage = page(async () => (await import('./NumberInputPage.tsx')).NumberInputPage);
