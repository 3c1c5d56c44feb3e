import { page } from '../../pages/index.ts';

export const SingleLineInputPage = page(async () => (await import('./SingleLineInputPage.tsx')).SingleLineInputPage);
export const SuggestInputPage = page(async () => (await import('./SuggestInputPage.tsx')).SuggestInputPage);
export const TextareaInputPage = page(async () => (await import('./TextareaInputPage.tsx')).TextareaInputPage);
