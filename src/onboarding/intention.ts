import { jobIntentionProvider } from '../subjects/resume/JobIntentionController.ts';
import { resumeWizardProvider } from './ResumeWizardController.ts';

/** Sent in its turn: the resume has to be created first. */
export function saveIntention(): Promise<void> {
  const { holder: intention } = jobIntentionProvider;
  const { basics } = resumeWizardProvider.read();
  // Both are part of this call too, and would be emptied where another page has asked for them.
  if (intention.state.jobSearchStatus === null && basics?.job_search_status)
    intention.setJobSearchStatus(basics.job_search_status);
  if (!intention.state.description && basics?.description) intention.setDescription(basics.description);
  return resumeWizardProvider.holder.answer('hope', { call: 'hope' });
}
