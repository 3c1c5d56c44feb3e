/*
 * Turns each step of the registration into a page component whose module is fetched through a
 * dynamic import. The import sits inside the function handed to page, so loading this module pulls
 * in no step, and other modules can name a page without a static dependency on its code. That
 * matters for RegisterHopePage, which takes RegisterDescriptionPage from here and is itself listed
 * here: the two refer to each other without their modules importing one another directly.
 */
import { page } from '../pages/index.ts';

// Four steps to a first resume
export const RegisterDocOnePage = page(async () => (await import('./steps/RegisterDocOnePage.tsx')).RegisterDocOnePage);
export const RegisterRegTwoPage = page(async () => (await import('./steps/RegisterRegTwoPage.tsx')).RegisterRegTwoPage);
export const EducationStepPage = page(async () => (await import('./steps/EducationStepPage.tsx')).EducationStepPage);
export const WorkExperienceStepPage = page(
  async () => (await import('./steps/WorkExperienceStepPage.tsx')).WorkExperienceStepPage,
);
export const AvatarStepPage = page(async () => (await import('./steps/AvatarStepPage.tsx')).AvatarStepPage);

/**
 * RegisterHopePage pushes this one and waits for a string back; a falsy result keeps the person on
 * the hope question.
 */
export const RegisterDescriptionPage = page(
  async () => (await import('./RegisterDescriptionPage.tsx')).RegisterDescriptionPage,
);
export const PersonalAdvantagePage = page(
  async () => (await import('./PersonalAdvantagePage.tsx')).PersonalAdvantagePage,
);

// The same with one question on each page
export const RegisterIdentityPage = page(
  async () => (await import('./questions/RegisterIdentityPage.tsx')).RegisterIdentityPage,
);
export const RegisterWorkTimePage = page(
  async () => (await import('./questions/RegisterWorkTimePage.tsx')).RegisterWorkTimePage,
);
export const RegisterJobNamePage = page(
  async () => (await import('./questions/RegisterJobNamePage.tsx')).RegisterJobNamePage,
);
/**
 * Shares its module with RegisterSchoolPage and RegisterMajorPage. A module is evaluated once, so
 * whichever of the three is opened first loads it for the others.
 */
export const RegisterJobCompanyPage = page(
  async () => (await import('./questions/suggestPages.tsx')).RegisterJobCompanyPage,
);
export const RegisterJobTimePage = page(
  async () => (await import('./questions/RegisterJobTimePage.tsx')).RegisterJobTimePage,
);
export const RegisterJobDescriptionPage = page(
  async () => (await import('./questions/RegisterJobDescriptionPage.tsx')).RegisterJobDescriptionPage,
);
export const RegisterEducationPage = page(
  async () => (await import('./questions/RegisterEducationPage.tsx')).RegisterEducationPage,
);
export const RegisterSchoolPage = page(async () => (await import('./questions/suggestPages.tsx')).RegisterSchoolPage);
export const RegisterMajorPage = page(async () => (await import('./questions/suggestPages.tsx')).RegisterMajorPage);
export const RegisterEducationTimePage = page(
  async () => (await import('./questions/RegisterEducationTimePage.tsx')).RegisterEducationTimePage,
);
export const RegisterDoctorOnePage = page(
  async () => (await import('./questions/RegisterDoctorOnePage.tsx')).RegisterDoctorOnePage,
);
export const RegisterHopePage = page(async () => (await import('./questions/RegisterHopePage.tsx')).RegisterHopePage);
