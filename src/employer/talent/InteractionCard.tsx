import type { ComponentChildren } from 'preact';
import { pushPage } from '../../pages/index.ts';
import { educationLevelLabel, salaryRangeLabel } from '../../records/options.ts';
import { PersonCard, PersonFoot, PersonLine } from '../../subjects/resume/PersonCard.tsx';
import { ResumeViewPage } from '../pages.ts';
import type { JobViewerItem, TalentFavouriteItem, ViewedResumeItem } from './records.ts';

interface Props {
  person: JobViewerItem | TalentFavouriteItem | ViewedResumeItem;
  /** What was done, beside the job's name. */
  before?: string;
  after?: string;
  badge?: ComponentChildren;
  time?: string | null;
}

/** Somebody who did something about a job, or whose resume was read for one. */
export const InteractionCard = ({ person, before, after, badge, time }: Props) => (
  <PersonCard
    name={person.real_name}
    avatar={person.avatar}
    facts={[person.service_year, educationLevelLabel(person.education), salaryRangeLabel(person.salary)]}
    onTap={() => pushPage(<ResumeViewPage resumeId={person.resume_id ?? 0} />)}
  >
    <PersonLine text={person.job_intention && `在找：${person.job_intention}`} lines={2} />
    <PersonLine icon="briefcase" text={person.job_latest} />
    <PersonLine text={person.description} lines={2} />
    <PersonFoot time={time}>
      {badge}
      <span class="min-w-0 line-clamp-2 break-words">
        {person.job_title && (
          <>
            {before} <span class="text-link">{person.job_title}</span> {after}
          </>
        )}
      </span>
    </PersonFoot>
  </PersonCard>
);
