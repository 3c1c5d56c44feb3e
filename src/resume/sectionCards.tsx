import type { ComponentChildren } from 'preact';
import { pushLocation, pushPage } from '../pages/index.ts';
import { educationLevelLabel, lookupJobSearchStatusLabel, studyFormLabel } from '../records/options.ts';
import type { ResumeBasics, ResumeDetail } from '../records/resume.ts';
import { genderLabel } from '../records/resumeOptions.ts';
import { WrittenText } from '../subjects/resume/resumeEntries.tsx';
import { Icon } from '../ui/Icon.tsx';
import { Avatar } from '../ui/NetworkImage.tsx';
import { ResumeBasicInfoPage } from './pages.ts';
import { CertificateTexts, ResumeCard, ResumeListCard, SummaryLine } from './ResumeCard.tsx';
import {
  ALL_CERTIFICATES,
  areaNames,
  type CountedSection,
  certificateLabels,
  jobSeparator,
  periodText,
  skillsSummary,
} from './resumeTexts.ts';
import { editAdvantageText, editMeetingText, editSkillsText } from './textSections.ts';

interface Props {
  resume: ResumeDetail;
}

const hintFor = (resume: ResumeDetail, section: string) =>
  resume.completion?.completion?.find(({ key }) => key === section);

interface PersonProps {
  basics: ResumeBasics | null | undefined;
  /** Stands behind the name. */
  mark?: ComponentChildren;
}

/** Who it is, at a glance: the head of the resume and of its preview. */
export const PersonHeader = ({ basics, mark }: PersonProps) => (
  <span class="flex items-center gap-15">
    <span class="flex-1 min-w-0">
      <span class="flex flex-wrap items-center gap-8 leading-[1.4]">
        <span class="text-18 font-semibold break-words">
          {basics?.real_name}
          {genderLabel(basics?.sex) && (
            <span class="ml-10 text-14 font-normal text-secondary whitespace-nowrap">/ {genderLabel(basics?.sex)}</span>
          )}
        </span>
        {mark}
      </span>
      <span class="mt-8 flex flex-wrap gap-10 text-14 text-secondary">
        <span>{basics?.age}岁</span>
        <span>{basics?.education_label}</span>
        <span>{basics?.service_year}</span>
      </span>
    </span>
    <Avatar src={basics?.avatar} name={basics?.real_name} size={60} />
  </span>
);

export function BasicInfoCard({ resume }: Props) {
  const isIncomplete = !resume.completion?.completion || hintFor(resume, 'base');
  return (
    <button
      type="button"
      class="w-full p-20 block text-left bg-surface border-b border-second active:bg-subtle"
      onClick={() => void pushPage(<ResumeBasicInfoPage />)}
    >
      <PersonHeader
        basics={resume.resume}
        mark={
          <>
            <Icon name="edit" size={16} class="text-tertiary" />
            {isIncomplete && <Icon name="warning" size={18} label="待完善" class="text-accent" />}
          </>
        }
      />
    </button>
  );
}

export const IntentionCard = ({ resume }: Props) => (
  <ResumeCard title="求职意向" icon="edit" onClick={() => pushLocation('/my/resume/hope')}>
    <span class="block text-16 font-semibold leading-[1.5] break-words">{resume.resume?.job_intention_text}</span>
    <WrittenText class="mt-5" text={areaNames(resume)} />
    <WrittenText class="mt-5" text={lookupJobSearchStatusLabel(resume.resume?.job_search_status)} />
  </ResumeCard>
);

const EntryTitle = ({ text }: { text: string | null }) => (
  <span class="text-16 font-semibold leading-[1.4] line-clamp-2 break-words">{text}</span>
);
const EntryPeriod = ({ text }: { text: string }) => <span class="mt-5 block text-13 text-tertiary">{text}</span>;

export const WorkHistoryCard = ({ resume }: Props) => (
  <ResumeListCard
    title="工作/实习经历"
    entries={resume.job_history_list}
    onAdd={() => pushLocation('/my/resume/job_history')}
    onOpen={({ id }) => pushLocation('/my/resume/job_history', id)}
  >
    {(job) => (
      <>
        <EntryTitle text={job.company_name} />
        <EntryPeriod text={periodText(job.start_time, job.job_end_on === 1 ? '至今' : job.end_time)} />
        <span class="mt-5 block text-14 whitespace-pre-wrap break-words">
          {job.job_name}
          <span class="text-tertiary">{jobSeparator(job)}</span>
          {job.department}
        </span>
        <WrittenText class="mt-5 text-12" text={job.job_content} />
      </>
    )}
  </ResumeListCard>
);

export const EducationCard = ({ resume }: Props) => (
  <ResumeListCard
    title="教育经历"
    entries={resume.education_list}
    onAdd={() => pushLocation('/my/resume/education')}
    onOpen={({ id }) => pushLocation('/my/resume/education', id)}
  >
    {(school) => (
      <>
        <EntryTitle text={school.school} />
        <EntryPeriod text={periodText(school.start_time, school.end_time)} />
        <span class="mt-5 flex flex-wrap gap-x-10 gap-y-5 text-14 text-secondary">
          <span>{school.profess}</span>
          <span>{educationLevelLabel(school.education)}</span>
          <span>{studyFormLabel(school.education_type)}</span>
        </span>
      </>
    )}
  </ResumeListCard>
);

export const AdvantageCard = ({ resume }: Props) => (
  <ResumeCard title="个人优势" icon="edit" onClick={editAdvantageText}>
    <WrittenText text={resume.resume?.description} />
  </ResumeCard>
);

export function CertificateCard({ resume }: Props) {
  const labels = certificateLabels(resume);
  return (
    <ResumeCard
      title="证书信息"
      icon="chevronRight"
      warns={labels.length < ALL_CERTIFICATES}
      onClick={() => pushLocation('/my/resume/cert_list')}
    >
      <CertificateTexts labels={labels} />
    </ResumeCard>
  );
}

export function SkillsCard({ resume }: Props) {
  const hint = hintFor(resume, 'professional');
  return (
    <ResumeCard title="专业技能" icon="edit" onClick={editSkillsText}>
      <WrittenText text={skillsSummary(resume.professional)} />
      {hint && (
        <span class="mt-8 flex items-center gap-6 text-12 text-secondary">
          <Icon name="warning" size={16} class="text-accent" />
          {hint.tips}
        </span>
      )}
    </ResumeCard>
  );
}

export const MeetingCard = ({ resume }: Props) => (
  <ResumeCard title="参加会议" icon="edit" onClick={editMeetingText}>
    <WrittenText text={resume.meeting?.content} />
  </ResumeCard>
);

export const CountCard = ({ title, location, summary }: CountedSection) => (
  <ResumeCard title={title} icon="chevronRight" onClick={() => pushLocation(location)}>
    <SummaryLine parts={summary} />
  </ResumeCard>
);

export const AwardCard = ({ resume }: Props) => (
  <ResumeListCard
    title="获奖情况"
    entries={resume.award_list}
    onAdd={() => pushLocation('/my/resume/award')}
    onOpen={({ id }) => pushLocation('/my/resume/award', id)}
  >
    {({ name, gain_time }) => (
      <span class="flex gap-10 text-14 leading-[1.6]">
        <span class="flex-1 min-w-0 truncate">{name}</span>
        <span class="text-tertiary">{gain_time}</span>
      </span>
    )}
  </ResumeListCard>
);
