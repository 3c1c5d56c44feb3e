/*
 * Gives the rest of the program the employer screens without loading their code up front. The
 * constants wrap a function that runs a dynamic `import()` and picks one export, so from here a
 * screen's module is asked for only when that function runs. Both record imports are type-only and
 * bring in no code. Screens can open one another through these wrappers, as `ListedPerson` does
 * with `ResumeViewPage`, without a static import that would tie their modules together. A renamed
 * export or a moved module has to be changed here too.
 */
import { page } from '../pages/index.ts';
import type { CompanyCertification } from '../subjects/company/records.ts';
import type { TalentFilterQuery } from './talent/records.ts';

export const EmployerTalentTab = page(async () => (await import('./talent/EmployerTalentTab.tsx')).EmployerTalentTab);
/**
 * A plain async function, not a page: it loads the module, calls the function of the same name
 * there and resolves with what that gives. The module is evaluated once, but its `startTalents`
 * runs again on each call. A failed load rejects the promise, so it is the caller who hears of it.
 */
export const startTalents = async () => (await import('./talent/startTalents.ts')).startTalents();
/**
 * The props are written out as a type argument, and `query` isn't optional: whoever opens the
 * filter hands over the query to start from.
 */
export const TalentFilterPage = page<{ query: TalentFilterQuery }>(
  async () => (await import('./talent/TalentFilterPage.tsx')).TalentFilterPage,
);
/** The company's own jobs, online and offline. */
export const JobManagementPage = page(async () => (await import('./jobs/JobManagementPage.tsx')).JobManagementPage);
export const CompanyInfoPage = page(async () => (await import('./company/CompanyInfoPage.tsx')).CompanyInfoPage);
export const CompanyAlbumPage = page(async () => (await import('./company/CompanyAlbumPage.tsx')).CompanyAlbumPage);
export const WorkAddressListPage = page(
  async () => (await import('./addresses/WorkAddressListPage.tsx')).WorkAddressListPage,
);
export const EmployerMineTab = page(async () => (await import('./workspace/EmployerMineTab.tsx')).EmployerMineTab);
export const CompanySettingsPage = page(
  async () => (await import('./workspace/CompanySettingsPage.tsx')).CompanySettingsPage,
);
export const RegisterCompanyOnePage = page(
  async () => (await import('./onboarding/RegisterCompanyOnePage.tsx')).RegisterCompanyOnePage,
);
export const RegisterCompanyNamePage = page(
  async () => (await import('./onboarding/RegisterCompanyNamePage.tsx')).RegisterCompanyNamePage,
);
export const RegisterCompanyJobPage = page(
  async () => (await import('./onboarding/RegisterCompanyJobPage.tsx')).RegisterCompanyJobPage,
);
/**
 * Shares its module with `InAppCompanyCertificationPage`, so opening either one loads the code of
 * both.
 */
export const CompanyCertificationPage = page(
  async () => (await import('./onboarding/certificationPages.tsx')).CompanyCertificationPage,
);
/**
 * `certification` may be absent or null, so the page has to cope with a company that has none to
 * show yet.
 */
export const InAppCompanyCertificationPage = page<{ certification?: CompanyCertification | null }>(
  async () => (await import('./onboarding/certificationPages.tsx')).InAppCompanyCertificationPage,
);
export const FaceVerifyConsentPage = page<{ next?: string }>(
  async () => (await import('./onboarding/FaceVerifyConsentPage.tsx')).FaceVerifyConsentPage,
);
export const DisplayNamePage = page(async () => (await import('./onboarding/DisplayNamePage.tsx')).DisplayNamePage);
export const RecruiterProfilePage = page(async () => (await import('./RecruiterProfilePage.tsx')).RecruiterProfilePage);
/** A new recruiter's first job. */
export const JobPostPage = page(async () => (await import('./jobs/JobPostPage.tsx')).JobPostPage);
/** Who helps the company with its recruitment, and how to call them. */
export const ConsultantContactPage = page(
  async () => (await import('./workspace/ConsultantContactPage.tsx')).ConsultantContactPage,
);
/** A candidate's resume, as a recruiter reads it. */
export const ResumeViewPage = page(async () => (await import('./resumes/ResumeViewPage.tsx')).ResumeViewPage);
/** Closes with the chosen job, a record with its `id`. */
export const ChatJobPickerPage = page<{ jobId?: number | null }>(
  async () => (await import('./ChatJobPickerPage.tsx')).ChatJobPickerPage,
);
/** Who is interested in whom, for the recruiter's messages. */
export const WhoFavouritedMyJobsTab = page(
  async () => (await import('./talent/interactionTabs.tsx')).WhoFavouritedMyJobsTab,
);
/**
 * Lives in one module with the tabs above and below it; the first of the three to open loads the
 * code for all.
 */
export const WhoViewedMyJobsTab = page(async () => (await import('./talent/interactionTabs.tsx')).WhoViewedMyJobsTab);
export const ViewedResumesTab = page(async () => (await import('./talent/interactionTabs.tsx')).ViewedResumesTab);
/** Who applied to the company. */
export const ReceivedApplicationsPage = page(
  async () => (await import('./resumes/ReceivedApplicationsPage.tsx')).ReceivedApplicationsPage,
);
/** The people whom the company has marked. */
export const CompanyFavouritesPage = page(
  async () => (await import('./resumes/CompanyFavouritesPage.tsx')).CompanyFavouritesPage,
);
/** The resumes that the company has paid for. */
export const DownloadedResumesPage = page(
  async () => (await import('./resumes/DownloadedResumesPage.tsx')).DownloadedResumesPage,
);
/** How the recruitment goes, in figures. */
export const RecruitDataPage = page(async () => (await import('./workspace/RecruitDataPage.tsx')).RecruitDataPage);
