import { haptic } from '../platform/haptics.ts';
import { showToast } from '../ui/toast.tsx';

/** A taken pick is felt, a refused one explained. Passes on which of them it was. */
export function tellPick(taken: boolean, refusal: string): boolean {
  if (taken) haptic('tap');
  else showToast(refusal);
  return taken;
}
