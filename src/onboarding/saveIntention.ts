import { jobIntentionProvider } from '../net/JobIntentionController.ts';
import { resumeWizardProvider } from './ResumeWizardController.ts';

/** Sent in its turn: the resume has to be created first. */
export const saveIntention = (): Promise<boolean> =>
  resumeWizardProvider.holder.answer('hope', async () => {
    const { holder } = jobIntentionProvider;
    if (!(await holder.save())) throw holder.state.error;
  });
