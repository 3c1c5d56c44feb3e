/**
 * What typed names must hold. A match anywhere is enough, so a name with a blank or a dot in it passes too, and only
 * the lower bounds count.
 */
export const jobNamePattern = /([\u4e00-\u9fa5]{1,12})|([A-Za-z0-9]{1,24})/;
export const jobTitlePattern = /([\u4e00-\u9fa5]{2,12})|([A-Za-z0-9]{2,24})/;
export const majorNamePattern = /([\u4e00-\u9fa5]{2,12})|([A-Za-z0-9]{3,24})/;
export const nameTextPattern = /([\u4e00-\u9fa5]{2,12})|([A-Za-z0-9]{4,24})/;
export const organisationNamePattern = /([\u4e00-\u9fa5]{4,50})|([A-Za-z0-9]{4,50})/;

/** The only one that holds for the whole text. */
export const emailPattern = /^\w+([-+.]\w+)*@\w+([-.]\w+)*\.\w+([-.]\w+)*$/;

export const mobilePattern = /^1\d{10}$/;

/** How somebody can be reached. */
export const isMobileOrEmail = (text: string): boolean => mobilePattern.test(text) || emailPattern.test(text);
