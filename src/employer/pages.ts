import { plainPage } from '../ui/PlainPage.tsx';

export const EmployerTalentTab = plainPage('EmployerTalentTab');
export const EmployerMineTab = plainPage('EmployerMineTab');
export const RegisterCompanyOnePage = plainPage('RegisterCompanyOnePage');
export const RegisterCompanyNamePage = plainPage('RegisterCompanyNamePage');
export const RegisterCompanyJobPage = plainPage('RegisterCompanyJobPage');
export const CompanyCertificationPage = plainPage('CompanyCertificationPage');
export const FaceVerifyConsentPage = plainPage<{ next: string }>('FaceVerifyConsentPage');
/** A candidate's resume, as a recruiter reads it. */
export const ResumeViewPage = plainPage<{ resumeId: number }>('ResumeViewPage');
/** Closes with the chosen job, a record with its `id`. */
export const ChatJobPickerPage = plainPage<{ jobId?: number | null }>('ChatJobPickerPage');
/** The candidate's own picture, name, number and address. */
export const CandidatePersonalInfoPage = plainPage('PersonalInfoPage');
/** Who is interested in whom, for the recruiter's messages. */
export const WhoFavouritedMyJobsTab = plainPage('WhoFavouritedMyJobsTab');
export const WhoViewedMyJobsTab = plainPage('WhoViewedMyJobsTab');
export const ViewedResumesTab = plainPage('ViewedResumesTab');
