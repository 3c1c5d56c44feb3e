import type { EmployerJobBrief } from '../../records/employerJobs.ts';
import { onlineJobsProvider } from '../../subjects/jobs/onlineJobs.ts';
import { employerTalentListProvider } from './EmployerTalentListNotifier.ts';

/** Asks for what the recruiter's home shows first, while the launch cover still stands. */
export function startTalents(): void {
  const stop = onlineJobsProvider.watch(
    (first: EmployerJobBrief | null) => {
      stop();
      if (first) employerTalentListProvider(first.id ?? 0).read();
    },
    ({ jobs }) => jobs[0] ?? null,
  );
}
