import type { FaceVerifyStatus } from '../../records/faceVerify.ts';
import { jobTitlePattern } from '../../records/patterns.ts';
import type { EmployerOnboardingState } from './EmployerOnboardingNotifier.ts';

/** A check that was passed, and not too long ago. */
export const isIdentityVerified = (check: FaceVerifyStatus | null): boolean =>
  check?.status === 'passed' && check.valid === true;

/** Whether the company may be certified. What isn't known yet is no obstacle: the service decides. */
export const isFaceCheckSatisfied = (check: FaceVerifyStatus | null): boolean =>
  isIdentityVerified(check) || check?.required !== true;

/** What keeps the card from being saved: nothing, only the picture, or more than that. */
export function missingOnCard(
  { company, displayName, avatar }: EmployerOnboardingState,
  post: string,
  check: FaceVerifyStatus | null,
): 'nothing' | 'avatar' | 'more' {
  if (!isIdentityVerified(check) || !displayName || !jobTitlePattern.test(post) || !company) return 'more';
  return avatar ? 'nothing' : 'avatar';
}
