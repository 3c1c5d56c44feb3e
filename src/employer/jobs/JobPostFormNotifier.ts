import { keptHolder } from '../../state/index.ts';
import { JobFormHolder, JobFormState } from './JobForm.ts';

/** The company's first job. What was entered is still there when the recruiter comes back to it. */
class JobPostFormNotifier extends JobFormHolder {
  publish = (): Promise<void> => this.post();
}

export const jobPostFormProvider = keptHolder((ref) => new JobPostFormNotifier(ref, new JobFormState()));
