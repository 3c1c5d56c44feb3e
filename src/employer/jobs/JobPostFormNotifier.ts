import { keptHolder } from '../../state/index.ts';
import { EmployerJobApi } from '../../subjects/jobs/EmployerJobApi.ts';
import { JobFormHolder, JobFormState, jobBodyOf } from './JobForm.ts';

/** The company's first job. What was entered is still there when the recruiter comes back to it. */
export class JobPostFormNotifier extends JobFormHolder {
  publish = (): Promise<boolean> => this.send(() => EmployerJobApi.create(jobBodyOf(this.state)));
}

export const jobPostFormProvider = keptHolder((ref) => new JobPostFormNotifier(ref, new JobFormState()));
