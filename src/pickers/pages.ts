import { page } from '../pages/index.ts';

export const ResumeJobAreaPage = page(async () => (await import('./ResumeJobAreaPage.tsx')).ResumeJobAreaPage);
export const ResumeJobIntentionPage = page(
  async () => (await import('./ResumeJobIntentionPage.tsx')).ResumeJobIntentionPage,
);
export const GuestJobIntentionPage = page(
  async () => (await import('./GuestJobIntentionPage.tsx')).GuestJobIntentionPage,
);
export const JobCategoryPickerPage = page(
  async () => (await import('./JobCategoryPickerPage.tsx')).JobCategoryPickerPage,
);
export const SingleAreaSelectPage = page<{ areaId?: number | null }>(
  async () => (await import('./SingleAreaSelectPage.tsx')).SingleAreaSelectPage,
);
export const SingleIntentionSelectPage = page(
  async () => (await import('./SingleIntentionSelectPage.tsx')).SingleIntentionSelectPage,
);
