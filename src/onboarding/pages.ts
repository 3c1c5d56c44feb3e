import { plainPage } from '../ui/PlainPage.tsx';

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
export const RegisterRegTwoPage = plainPage('RegisterRegTwoPage');
export const RegisterDoctorOnePage = plainPage('RegisterDoctorOnePage');
export const RegisterDocOnePage = plainPage('RegisterDocOnePage');
export const RegisterHopePage = plainPage('RegisterHopePage');
export const RegisterDescriptionPage = plainPage('RegisterDescriptionPage');
