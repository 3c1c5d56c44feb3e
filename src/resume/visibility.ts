/*
 * Offers the resume visibility options and saves the chosen one at once, telling a failure through
 * perform.
 */
import { pickOption } from '../pickers/optionPickers.ts';
import { resumeVisibilityOptions } from '../records/options.ts';
import { saveVisibility } from '../subjects/resume/resumeChanges.ts';
import { perform } from '../ui/perform.ts';

export const changeVisibility = (value: number, done?: string) =>
  perform(() => saveVisibility(value), { running: '', done, otherwise: '设置失败，请稍后重试' });

export const chooseVisibility = (current: number | null | undefined) =>
  pickOption(resumeVisibilityOptions, current, (value) => {
    // Choosing the value that is already current makes no request and shows no message.
    if (value !== current) void changeVisibility(value);
  });
