import { goToLocation } from '../pages/index.ts';
import { dropDrafts } from '../subjects/account/drafts.ts';
import { userIndexProvider } from '../subjects/account/userIndex.ts';
import { resumeDetailProvider } from '../subjects/resume/resumeDetail.ts';

/** The resume stands: the home opens with the jobs that fit it. */
export function finishWizard(): void {
  dropDrafts();
  void resumeDetailProvider.holder.load();
  void userIndexProvider.holder.load();
  goToLocation('/doctor');
}
