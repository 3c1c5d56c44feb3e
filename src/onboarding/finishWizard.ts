import { goToLocation } from '../pages/index.ts';
import { userIndexProvider } from '../subjects/account/userIndex.ts';
import { jobIntentionProvider } from '../subjects/resume/JobIntentionController.ts';
import { resumeDetailProvider } from '../subjects/resume/resumeDetail.ts';
import { basicInfoProvider } from './answers.ts';
import { educationStepProvider, workExperienceStepProvider } from './steps/EntryListEditor.ts';

/** The resume stands: the home opens with the jobs that fit it, and what was left out on the way is forgotten. */
export function finishWizard(): void {
  for (const form of [basicInfoProvider, jobIntentionProvider, educationStepProvider, workExperienceStepProvider])
    form.holder.discard();
  void resumeDetailProvider.holder.load();
  void userIndexProvider.holder.load();
  goToLocation('/doctor');
}
