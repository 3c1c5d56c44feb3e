import { toApiError } from '../net/index.ts';
import { saveVisibility } from '../net/resumeChanges.ts';
import { showOptionPickerSheet } from '../pickers/optionPickers.ts';
import { labelOf, resumeVisibilityOptions, valueOfLabel } from '../records/options.ts';
import { showCenterToast } from '../ui/toast.tsx';

/** True when it is saved; otherwise the reason has been told. */
export async function changeVisibility(value: number): Promise<boolean> {
  try {
    await saveVisibility(value);
    return true;
  } catch (failure) {
    showCenterToast(toApiError(failure).message || '设置失败，请稍后重试');
    return false;
  }
}

export function chooseVisibility(current: number | null | undefined): void {
  const choose = (label: string) => {
    const value = valueOfLabel(resumeVisibilityOptions, label);
    if (value !== undefined && value !== current) void changeVisibility(value);
  };
  void showOptionPickerSheet(
    resumeVisibilityOptions.map(({ label }) => label),
    choose,
    labelOf(resumeVisibilityOptions, current),
  );
}
