import { errorText, toApiError } from '../net/index.ts';
import { pickOption } from '../pickers/optionPickers.ts';
import { resumeVisibilityOptions } from '../records/options.ts';
import { saveVisibility } from '../subjects/resume/resumeChanges.ts';
import { showCenterToast } from '../ui/toast.tsx';

/** True when it is saved; otherwise the reason has been told. */
export async function changeVisibility(value: number): Promise<boolean> {
  try {
    await saveVisibility(value);
    return true;
  } catch (failure) {
    showCenterToast(errorText(toApiError(failure), '设置失败，请稍后重试'));
    return false;
  }
}

export const chooseVisibility = (current: number | null | undefined) =>
  pickOption(resumeVisibilityOptions, current, (value) => {
    if (value !== current) void changeVisibility(value);
  });
