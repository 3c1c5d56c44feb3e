import { pushPage } from '../../pages/index.ts';
import type { ResumeEducation, ResumeWorkExperience } from '../../records/resume.ts';
import type { PickedJobName } from './JobNameSuggestPage.tsx';
import { JobNameSuggestPage, SchoolSuggestPage } from './pages.ts';
import type { PickedSchool } from './SchoolSuggestPage.tsx';

/** Lets a school be written, or picked together with its flags. */
export async function writeSchool(
  { school }: ResumeEducation,
  change: (changes: Partial<ResumeEducation>) => void,
  open = pushPage,
): Promise<void> {
  const picked = await open<PickedSchool>(<SchoolSuggestPage content={school ?? ''} maxLength={30} />);
  const [name, top985, top211] = picked ?? [];
  if (name && name !== school) change({ school: name, top985: top985 ?? 0, top211: top211 ?? 0 });
}

/** Lets a job be written, or picked together with its title and department. */
export async function writeJobName(
  { job_name }: ResumeWorkExperience,
  change: (changes: Partial<ResumeWorkExperience>) => void,
): Promise<void> {
  const picked = await pushPage<PickedJobName>(<JobNameSuggestPage content={job_name ?? ''} maxLength={20} />);
  if (!picked) return;
  const [name, title, position] = picked;
  // A suggestion may know no title or department: what was entered stays.
  change({ job_name: name, title: title ?? undefined, department: position || undefined });
}
