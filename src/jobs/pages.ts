import { plainPage } from '../ui/PlainPage.tsx';

export const GuestSearchPage = plainPage('GuestSearchPage');
export const GuestJobListPage = plainPage('GuestJobListPage');
export const GuestJobDetailPage = plainPage<{ jobId: number }>('GuestJobDetailPage');
export const JobDetailPage = plainPage<{ jobId: number; isAd?: number; keyword?: string }>('JobDetailPage');
export const CompanyDetailPage = plainPage<{ companyId: number }>('CompanyDetailPage');
