/*
 * Hands `page` an async loader for each of three pickers, so importing these definitions doesn't
 * itself pull in the picker modules.
 */
import { page } from '../pages/index.ts';

export const JobCategoryPickerPage = page(
  async () => (await import('./JobCategoryPickerPage.tsx')).JobCategoryPickerPage,
);
export const SingleAreaSelectPage = page<{ areaId?: number | null }>(
  async () => (await import('./SingleAreaSelectPage.tsx')).SingleAreaSelectPage,
);
export const SingleIntentionSelectPage = page(
  async () => (await import('./SingleIntentionSelectPage.tsx')).SingleIntentionSelectPage,
);
