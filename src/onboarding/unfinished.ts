import { draftOf } from '../subjects/account/drafts.ts';
import { resumeDetailProvider } from '../subjects/resume/resumeDetail.ts';

// What the start asks about the registration, apart from its pages: they would all come along.

/** Somebody was writing down a job in the last step, which a resume could do without. */
export const hasUnfinishedJob = async (): Promise<boolean> =>
  draftOf('job_history_list').read() !== undefined &&
  (await import('./steps/EntryListEditor.ts')).workExperienceStepProvider.holder.isChanged;

/** What was answered without a connection goes now, if there is one. */
export async function sendKeptAnswers(): Promise<void> {
  if (!draftOf('unsent answers').read()) return;
  // What it says newer stands.
  await resumeDetailProvider.holder.load();
  const { resumeWizardProvider } = await import('./ResumeWizardController.ts');
  await resumeWizardProvider.holder.settle().catch(() => {});
}
