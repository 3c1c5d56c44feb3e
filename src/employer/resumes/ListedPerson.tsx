/*
 * Draws one card for a person, whichever of five lists the person comes from. The lists differ
 * only in what they pass for the corner, the foot, the time and the tap. The fields common to all
 * five records are read directly, the others after a check.
 */
import type { ComponentChildren } from 'preact';
import { pushPage } from '../../pages/index.ts';
import { educationLevelLabel, salaryRangeLabel } from '../../records/options.ts';
import { PersonCard, PersonFoot, PersonLine } from '../../subjects/resume/PersonCard.tsx';
import { ResumeViewPage } from '../pages.ts';
import type { JobViewerItem, TalentFavouriteItem, ViewedResumeItem } from '../talent/records.ts';
import type { ApplicationItem, DownloadedResumeItem } from './records.ts';

interface Props {
  /**
   * `age` and `education_latest` aren't in all of these records, hence the `in` tests before they
   * are read. Where `age` is missing, the first of the facts is `false` rather than a text.
   */
  person: ApplicationItem | DownloadedResumeItem | JobViewerItem | TalentFavouriteItem | ViewedResumeItem;
  aside?: ComponentChildren;
  foot?: ComponentChildren;
  /**
   * Either this or `foot` is enough for the bottom row to appear; without both it is left out.
   */
  time?: string | null;
  /**
   * Replaces the usual tap, which opens the resume by its id alone. A list that knows the job and
   * the application passes its own, or the resume page would open without them.
   */
  onTap?: () => void;
}

/** Somebody in a list of what was done: who applied, was downloaded or kept, looked or was looked at. */
export const ListedPerson = ({ person, aside, foot, time, onTap }: Props) => (
  <PersonCard
    name={person.real_name}
    avatar={person.avatar}
    aside={aside}
    facts={[
      'age' in person && person.age,
      person.service_year,
      educationLevelLabel(person.education),
      salaryRangeLabel(person.salary),
    ]}
    onTap={onTap ?? (() => void pushPage(<ResumeViewPage resumeId={person.resume_id ?? 0} />))}
  >
    <PersonLine text={person.job_intention && `在找：${person.job_intention}`} lines={2} />
    {'education_latest' in person && <PersonLine icon="education" text={person.education_latest} />}
    <PersonLine icon="briefcase" text={person.job_latest} />
    <PersonLine text={person.description} lines={2} />
    {(foot || time) && <PersonFoot time={time}>{foot}</PersonFoot>}
  </PersonCard>
);
