import { page } from '../pages/index.ts';
import { plainPage } from '../ui/PlainPage.tsx';

export const ResumeTemplateListPage = page(
  async () => (await import('./templates/ResumeTemplateListPage.tsx')).ResumeTemplateListPage,
);
export const ResumeTemplatePreviewPage = page(
  async () => (await import('./templates/ResumeTemplatePreviewPage.tsx')).ResumeTemplatePreviewPage,
);
export const MyResumePage = page(async () => (await import('./MyResumePage.tsx')).MyResumePage);
export const ResumeBasicInfoPage = plainPage('ResumeBasicInfoPage');
export const ResumeIdentityTypePage = page(
  async () => (await import('./editor/ResumeIdentityTypePage.tsx')).ResumeIdentityTypePage,
);
export const ResumeHopePage = plainPage('ResumeHopePage');
export const ResumeWorkHistoryPage = plainPage<{ id?: number }>('ResumeWorkHistoryPage');
export const ResumeEducationPage = plainPage<{ id?: number }>('ResumeEducationPage');
export const CertificateListPage = plainPage('CertificateListPage');
export const LanguageCertificatePage = plainPage('LanguageCertificatePage');
export const PracticeCertificatePage = plainPage('PracticeCertificatePage');
export const TrainingCertificatePage = plainPage('TrainingCertificatePage');
export const TitleCertificatePage = plainPage('TitleCertificatePage');
export const ResumeAwardPage = page(async () => (await import('./editor/ResumeAwardPage.tsx')).ResumeAwardPage);
export const ThesisListPage = plainPage('ThesisListPage');
export const ThesisEditPage = plainPage<{ id?: number }>('ThesisEditPage');
export const ResearchProjectListPage = plainPage('ResearchProjectListPage');
export const ResearchProjectEditPage = plainPage<{ id?: number }>('ResearchProjectEditPage');
export const PatentListPage = plainPage('PatentListPage');
export const PatentEditPage = plainPage<{ id?: number }>('PatentEditPage');
export const BlockedCompaniesPage = page(async () => (await import('./BlockedCompaniesPage.tsx')).BlockedCompaniesPage);
/** Also opened from the settings. */
export const ResumeVisibilityPage = page(async () => (await import('./ResumeVisibilityPage.tsx')).ResumeVisibilityPage);
export const AvatarEditPage = page(async () => (await import('./AvatarEditPage.tsx')).AvatarEditPage);
export const ResumePreviewPage = page(async () => (await import('./ResumePreviewPage.tsx')).ResumePreviewPage);
export const NumberInputPage = plainPage<{ title?: string; content: string }>('NumberInputPage');
