import { page } from '../pages/index.ts';
import { plainPage } from '../ui/PlainPage.tsx';

// Four steps to a first resume
export const RegisterDocOnePage = page(async () => (await import('./steps/RegisterDocOnePage.tsx')).RegisterDocOnePage);
export const RegisterRegTwoPage = page(async () => (await import('./steps/RegisterRegTwoPage.tsx')).RegisterRegTwoPage);
export const EducationStepPage = page(async () => (await import('./steps/EducationStepPage.tsx')).EducationStepPage);
export const WorkExperienceStepPage = page(
  async () => (await import('./steps/WorkExperienceStepPage.tsx')).WorkExperienceStepPage,
);
export const AvatarStepPage = page(async () => (await import('./steps/AvatarStepPage.tsx')).AvatarStepPage);

export const RegisterDescriptionPage = page(
  async () => (await import('./RegisterDescriptionPage.tsx')).RegisterDescriptionPage,
);
export const PersonalAdvantagePage = page(
  async () => (await import('./PersonalAdvantagePage.tsx')).PersonalAdvantagePage,
);

// The same with one question on each page
export const RegisterIdentityPage = plainPage('RegisterIdentityPage');
export const RegisterWorkTimePage = plainPage('RegisterWorkTimePage');
export const RegisterJobNamePage = plainPage('RegisterJobNamePage');
export const RegisterJobCompanyPage = plainPage('RegisterJobCompanyPage');
export const RegisterJobTimePage = plainPage('RegisterJobTimePage');
export const RegisterJobDescriptionPage = plainPage('RegisterJobDescriptionPage');
export const RegisterEducationPage = plainPage('RegisterEducationPage');
export const RegisterSchoolPage = plainPage('RegisterSchoolPage');
export const RegisterMajorPage = plainPage('RegisterMajorPage');
export const RegisterEducationTimePage = plainPage('RegisterEducationTimePage');
export const RegisterDoctorOnePage = plainPage('RegisterDoctorOnePage');
export const RegisterHopePage = plainPage('RegisterHopePage');
