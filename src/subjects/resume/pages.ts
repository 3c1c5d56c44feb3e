import { page } from '../../pages/index.ts';

export const SchoolSuggestPage = page(async () => (await import('../../ui/SchoolSuggestPage.tsx')).SchoolSuggestPage);
export const JobNameSuggestPage = page(
  async () => (await import('../../ui/JobNameSuggestPage.tsx')).JobNameSuggestPage,
);

export const ResumeJobAreaPage = page(
  async () => (await import('../../pickers/ResumeJobAreaPage.tsx')).ResumeJobAreaPage,
);
export const ResumeJobIntentionPage = page(
  async () => (await import('../../pickers/ResumeJobIntentionPage.tsx')).ResumeJobIntentionPage,
);
export const GuestJobIntentionPage = page(
  async () => (await import('../../pickers/GuestJobIntentionPage.tsx')).GuestJobIntentionPage,
);
