import { plainPage } from '../ui/PlainPage.tsx';

export const EmployerTalentTab = plainPage('EmployerTalentTab');
export const EmployerMineTab = plainPage('EmployerMineTab');
export const RegisterCompanyOnePage = plainPage('RegisterCompanyOnePage');
export const RegisterCompanyNamePage = plainPage('RegisterCompanyNamePage');
export const RegisterCompanyJobPage = plainPage('RegisterCompanyJobPage');
export const CompanyCertificationPage = plainPage('CompanyCertificationPage');
export const FaceVerifyConsentPage = plainPage<{ next: string }>('FaceVerifyConsentPage');
