/*
 * Draws one candidate as a card and opens the resume on a tap. The job goes along only to tell the
 * resume page for which job it is being read. Parts of the card depend on what the candidate
 * filled in.
 */
import { pushPage } from '../../pages/index.ts';
import type { EmployerJobBrief } from '../../records/employerJobs.ts';
import { joined } from '../../records/joined.ts';
import { educationLevelLabel, salaryRangeLabel } from '../../records/options.ts';
import { PersonCard, PersonLine } from '../../subjects/resume/PersonCard.tsx';
import { TextTag } from '../../ui/TextTag.tsx';
import { ResumeViewPage } from '../pages.ts';
import type { TalentListItem } from './records.ts';

/** About how high a card is, with its distance to the next one. */
export const TALENT_CARD_HEIGHT = 225;

interface Props {
  talent: TalentListItem;
  /** Whom the list is for. */
  job: EmployerJobBrief;
}

/**
 * Only the first school and the first job are shown, which relies on the lists coming with the
 * latest first.
 */
export function TalentPersonCard({ talent, job }: Props) {
  const { education_list, job_history_list, job_intention_text } = talent;
  const school = education_list?.[0];
  const work = job_history_list?.[0];
  // Without any work this stays undefined, and the line for work gets null instead of text.
  const period = work && joined(' ~ ', work.job_start, work.job_end);
  // An age of null is left out, though 0 would be shown. The intentions come as one text: "内科,外科"
  // becomes two tags, while null or an empty text draws no row of tags at all.
  return (
    <PersonCard
      name={talent.real_name}
      avatar={talent.avatar}
      sex={talent.sex}
      aside={
        <>
          {talent.age !== null && <span>{talent.age}岁</span>}
          <span>{talent.active_time}</span>
        </>
      }
      facts={[talent.service_year, educationLevelLabel(talent.education), salaryRangeLabel(talent.job_salary)]}
      onTap={() =>
        pushPage(<ResumeViewPage resumeId={talent.id ?? 0} jobId={job.id ?? 0} jobTitle={job.title ?? ''} />)
      }
    >
      {job_intention_text && (
        <span class="mt-10 flex flex-wrap gap-6">
          {job_intention_text.split(',').map((position) => (
            <TextTag key={position} text={position} />
          ))}
        </span>
      )}
      <PersonLine
        icon="education"
        text={school ? joined(' ', school.school, school.profess, educationLevelLabel(school.education)) : null}
        lines={2}
      />
      <PersonLine
        icon="briefcase"
        text={work ? joined(' ', work.company_name, work.section, period) : null}
        lines={4}
      />
      <PersonLine text={talent.description} lines={4} />
    </PersonCard>
  );
}
