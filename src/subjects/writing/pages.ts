import { page } from '../../pages/index.ts';

export const SingleLineInputPage = page(
  async () => (await import('../../ui/SingleLineInputPage.tsx')).SingleLineInputPage,
);
export const SuggestInputPage = page(async () => (await import('../../ui/SuggestInputPage.tsx')).SuggestInputPage);
export const TextareaInputPage = page(async () => (await import('../../ui/TextareaInputPage.tsx')).TextareaInputPage);
