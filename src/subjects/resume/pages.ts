/*
 * Wraps the resume's pages in loaders with dynamic imports, so a page's module is requested when
 * its loader runs. Each loader resolves to the component itself, not to the module around it.
 */
import { page } from '../../pages/index.ts';

export const SchoolSuggestPage = page(async () => (await import('./SchoolSuggestPage.tsx')).SchoolSuggestPage);
export const JobNameSuggestPage = page(async () => (await import('./JobNameSuggestPage.tsx')).JobNameSuggestPage);

export const ResumeJobAreaPage = page(
  async () => (await import('./intention/ResumeJobAreaPage.tsx')).ResumeJobAreaPage,
);
export const ResumeJobIntentionPage = page(
  async () => (await import('./intention/ResumeJobIntentionPage.tsx')).ResumeJobIntentionPage,
);
export const GuestJobIntentionPage = page(
  async () => (await import('./intention/GuestJobIntentionPage.tsx')).GuestJobIntentionPage,
);
