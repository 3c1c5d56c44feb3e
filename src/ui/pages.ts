import { plainPage } from './PlainPage.tsx';

export const SuggestInputPage = plainPage<{ type: string; content: string; maxLength: number }>('SuggestInputPage');
export const TextareaInputPage = plainPage<{
  title?: string;
  content: string;
  maxLength: number;
  aiPolish?: boolean;
  aiContentType?: string;
}>('TextareaInputPage');
