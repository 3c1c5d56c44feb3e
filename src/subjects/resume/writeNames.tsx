import { pushLocation, pushPage } from '../../pages/index.ts';
import type { ResumeEducation, ResumeWorkExperience } from '../../records/resume.ts';
import { workTitleOptions } from '../../records/resumeOptions.ts';
import type { PickedJobName } from './JobNameSuggestPage.tsx';
import { JobNameSuggestPage, SchoolSuggestPage } from './pages.ts';
import type { PickedSchool } from './SchoolSuggestPage.tsx';

/** Lets a name be written that the service may know; null when the person left it. */
export const writeName = (
  type: 'company' | 'department' | 'profess',
  current: string | null | undefined,
  maxLength: number,
): Promise<string | null> => pushLocation<string>('/common/suggest_input', { type, content: current ?? '', maxLength });

/** Lets a school be written, or picked together with its flags. */
export async function writeSchool(
  { school }: ResumeEducation,
  change: (changes: Partial<ResumeEducation>) => void,
  open = pushPage,
): Promise<void> {
  const picked = await open<PickedSchool>(<SchoolSuggestPage content={school ?? ''} maxLength={30} />);
  const [name, top985, top211] = picked ?? [];
  // A name that was typed first and picked then brings its flags; one that is confirmed as it stands keeps its own.
  if (name && (name !== school || top985 !== undefined))
    change({ school: name, top985: top985 ?? 0, top211: top211 ?? 0 });
}

/** Lets a job be written, or picked together with its title and department. */
export async function writeJobName(
  { job_name }: ResumeWorkExperience,
  change: (changes: Partial<ResumeWorkExperience>) => void,
): Promise<void> {
  const picked = await pushPage<PickedJobName>(<JobNameSuggestPage content={job_name ?? ''} maxLength={20} />);
  if (!picked) return;
  const [name, title, position] = picked;
  // A suggestion may know no department, and no professional title or one that isn't ours: what was entered stays.
  const isTitle = workTitleOptions.some(({ value }) => value === title);
  change({ job_name: name, title: isTitle ? title : undefined, department: position || undefined });
}
