/*
 * Shows a job as a wide toggle button, its title above a single line of facts. The row keeps no
 * state: the parent says through `selected` which one is chosen and changes that in `onTap`.
 */
import type { EmployerJobBrief } from '../../records/employerJobs.ts';
import { joined } from '../../records/joined.ts';
import { educationLevelLabel, lookupExperienceLabel } from '../../records/options.ts';
import { formatJobSalary } from '../../records/salaryRange.ts';
import { Icon } from '../../ui/Icon.tsx';

interface Props {
  job: EmployerJobBrief;
  selected: boolean;
  onTap: () => void;
}

/** One of the company's online jobs, to choose from. */
export function OnlineJobRow({ job, selected, onTap }: Props) {
  // Education and experience pass through label helpers before they are joined. The line is cut
  // off at its end when room is short, so the salary, standing last, is the first to go.
  const facts = joined(
    ' | ',
    job.city_name,
    educationLevelLabel(job.education),
    lookupExperienceLabel(job.experience),
    formatJobSalary(job),
  );
  return (
    <button
      type="button"
      aria-pressed={selected}
      class={`w-full h-72 flex items-center gap-10 text-left border-b-[0.5px] border-second active:opacity-60 ${
        selected ? 'text-link' : ''
      }`}
      onClick={onTap}
    >
      <span class="grow min-w-0">
        <span class="block max-w-280 truncate text-16 font-semibold leading-[1.4]">{job.title}</span>
        <span class={`block mt-4 truncate text-12 ${selected ? '' : 'text-secondary'}`}>{facts}</span>
      </span>
      {selected && <Icon name="check" />}
    </button>
  );
}
