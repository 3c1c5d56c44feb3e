import { plainPage } from '../ui/PlainPage.tsx';

export const ResumeJobAreaPage = plainPage('ResumeJobAreaPage');
export const SingleAreaSelectPage = plainPage<{ areaId?: number }>('SingleAreaSelectPage');
export const SingleIntentionSelectPage = plainPage('SingleIntentionSelectPage');
