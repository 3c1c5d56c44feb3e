import { randomLetters } from './randomLetters.ts';

/** For accounts that are opened with a code: nobody ever sees or needs this password. */
export const generateRandomPassword = (): string => randomLetters(10);
