import { emailPattern, isMobileOrEmail, mobilePattern } from '../records/patterns.ts';

export { isMobileOrEmail };

export const isValidEmail = (text: string): boolean => emailPattern.test(text);
export const isValidMobile = (text: string): boolean => mobilePattern.test(text);

/** For what was typed into a field: blanks around it don't count. */
export const isValidMobileOrEmail = (text: string): boolean => isMobileOrEmail(text.trim());
