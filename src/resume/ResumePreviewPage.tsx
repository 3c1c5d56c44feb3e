/*
 * Lays the whole resume out for reading, section after section in a fixed order. Content takes the
 * loaded resume and passes its parts to small components, while the helpers imported from the
 * records and from resumeTexts turn codes and dates into words. Skills, meeting, awards and the
 * counted sections vanish when there is nothing in them; the others keep their heading even when
 * empty. Nothing is changed here, and the one button written in this code opens the award that was
 * tapped.
 */
import type { ComponentChildren } from 'preact';
import { pushLocation } from '../pages/index.ts';
import {
  educationLevelLabel,
  enrolmentTypeLabel,
  lookupJobSearchStatusLabel,
  salaryRangeLabel,
  studyFormLabel,
} from '../records/options.ts';
import type { ResumeBasics, ResumeDetail, ResumeEducation, ResumeWorkExperience } from '../records/resume.ts';
import { healthStatusLabel, maritalStatusLabel, politicalStatusLabel } from '../records/resumeOptions.ts';
import { ResumeStateView } from '../subjects/resume/ResumeView.tsx';
import { EntryHead, WrittenText } from '../subjects/resume/resumeEntries.tsx';
import { GradientBackground } from '../ui/GradientBackground.tsx';
import { Icon } from '../ui/Icon.tsx';
import { Page } from '../ui/Page.tsx';
import { CertificateTexts, SummaryLine } from './ResumeCard.tsx';
import {
  ALL_CERTIFICATES,
  areaNames,
  type CountedSection,
  certificateLabels,
  countedSections,
  dotted,
  isMissing,
  jobSeparator,
  periodText,
  skillsSummary,
} from './resumeTexts.ts';
import { PersonHeader } from './sectionCards.tsx';

/** The whole resume, to be read. */
export const ResumePreviewPage = () => (
  <GradientBackground variant={1}>
    <Page title="简历预览" background="none">
      <ResumeStateView>{(resume) => <Content resume={resume} />}</ResumeStateView>
    </Page>
  </GradientBackground>
);

function Content({ resume }: { resume: ResumeDetail }) {
  // May be null by its type, so everything read from it below goes through optional access and
  // comes out as undefined.
  const basics = resume.resume;
  // Used twice: the number of labels decides whether the warning stands beside the heading, and
  // the labels themselves fill the section. With none at all, both the warning and the hint of
  // CertificateTexts appear.
  const certificates = certificateLabels(resume);
  // Taken apart because they don't stand together: theses come before the meeting, research and
  // patents after the awards.
  const { theses, research, patents } = countedSections(resume);
  // A Section draws its heading whatever its children are, so a section that should vanish needs
  // its condition around the whole of it. Counted makes that check itself. Education and work have
  // no such condition: an empty list leaves the bare heading.
  return (
    <article class="px-20 pt-10 pb-120">
      <PersonHeader basics={basics} />
      <Section title="基本信息">
        {basicFacts(basics).map(([label, value]) => (
          <Fact key={label} label={label} value={value} />
        ))}
      </Section>
      <Section title="个人优势">
        <WrittenText text={basics?.description} />
      </Section>
      <Section title="求职意向">
        <Fact label="求职状态" value={lookupJobSearchStatusLabel(basics?.job_search_status)} />
        <Fact label="期望薪资" value={salaryRangeLabel(basics?.job_salary)} />
        <Fact label="期望地区" value={areaNames(resume)} />
        <Fact label="期望职位" value={basics?.job_intention_text} />
      </Section>
      <Section title="教育经历">
        {resume.education_list?.map((school) => (
          <School key={school.id} {...school} />
        ))}
      </Section>
      <Section title="工作/实习经历">
        {resume.job_history_list?.map((job) => (
          <Job key={job.id} job={job} />
        ))}
      </Section>
      <Section
        title="证书信息"
        mark={
          certificates.length < ALL_CERTIFICATES && <Icon name="warning" size={18} label="待完善" class="text-accent" />
        }
      >
        <CertificateTexts labels={certificates} />
      </Section>
      {resume.professional && (
        <Section title="专业技能">
          <WrittenText text={skillsSummary(resume.professional)} />
        </Section>
      )}
      <Counted {...theses} />
      {resume.meeting && (
        <Section title="参加会议">
          <WrittenText text={resume.meeting.content} />
        </Section>
      )}
      {!isMissing(resume.award_list) && (
        <Section title="获奖情况">
          {resume.award_list?.map(({ id, name, gain_time }) => (
            <button
              key={id}
              type="button"
              class="w-full py-8 flex gap-10 text-left text-14 active:opacity-60"
              onClick={() => void pushLocation('/my/resume/award', id)}
            >
              <span class="flex-1 min-w-0 truncate">{name}</span>
              <span class="text-tertiary">{gain_time}</span>
            </button>
          ))}
        </Section>
      )}
      <Counted {...research} />
      <Counted {...patents} />
    </article>
  );
}

/** What is absent takes no row, but for the birth date. */
function basicFacts(basics: ResumeBasics | null | undefined): [label: string, value: string | null][] {
  // Compares with null loosely to catch undefined too, yet lets 0 through: a marital code of 0
  // still gets its label, while undefined gives null and loses its row. A plain truth test would
  // drop the 0.
  const labelled = <T,>(value: T | null | undefined, labelOf: (value: T) => string) =>
    value == null ? null : labelOf(value);
  // The order here is the order on the page. The height is the exception to the null test: it is
  // checked for truth, so 172 becomes "172" but 0 counts as not given.
  const facts: [string, string | null | undefined][] = [
    ['毕业时间', labelled(basics?.graduation_time, dotted)],
    ['参加工作时间', labelled(basics?.work_time, dotted)],
    ['现居地', basics?.area],
    ['户籍地', basics?.registration],
    ['籍贯', basics?.native],
    ['婚姻状况', labelled(basics?.marital, maritalStatusLabel)],
    ['政治面貌', labelled(basics?.politics, politicalStatusLabel)],
    ['民族', basics?.ethnic],
    ['身高', basics?.height ? `${basics.height}` : null],
    ['健康状况', labelled(basics?.health, healthStatusLabel)],
  ];
  // The birth date is put in front after the filtering, which is why it keeps its row when
  // unknown. With just an area and an ethnic group known, three rows come out: birth, area, ethnic
  // group. The type predicate tells the compiler that null and undefined are gone from the rest.
  return [['出生年月', dotted(basics?.birth)], ...facts.filter((fact): fact is [string, string] => fact[1] != null)];
}

interface SectionProps {
  title: string;
  /**
   * Stands beside the title within the heading; a false condition passed here draws nothing.
   */
  mark?: ComponentChildren;
  children: ComponentChildren;
}

const Section = ({ title, mark, children }: SectionProps) => (
  <section class="pt-24">
    <h2 class="mb-10 flex items-center gap-6 text-17 font-semibold leading-[1.4]">
      {title}
      {mark}
    </h2>
    {children}
  </section>
);

/**
 * A missing value leaves the label with an empty space beside it, as happens in the job intention
 * section, whose rows aren't filtered. A long value is cut after three lines.
 */
const Fact = ({ label, value }: { label: string; value: string | null | undefined }) => (
  <p class="py-5 flex text-14 leading-[1.5]">
    <span class="w-140 shrink-0 text-tertiary">{label}</span>
    <span class="flex-1 min-w-0 line-clamp-3 break-words">{value}</span>
  </p>
);

/**
 * Gets the record spread as its props, unlike Job, which takes it as a single one. Mentor and
 * research field are the only lines left out when empty; the others keep their place.
 */
const School = (school: ResumeEducation) => (
  <div class="pb-12 text-14 leading-[1.7] text-secondary">
    <EntryHead name={school.school} period={periodText(school.start_time, school.end_time)} />
    <p class="flex flex-wrap gap-x-10">
      <span>{school.profess}</span>
      <span>{educationLevelLabel(school.education)}</span>
      <span>{studyFormLabel(school.education_type)}</span>
    </p>
    <p>教育形式：{studyFormLabel(school.education_type)}</p>
    <p>培养形式：{enrolmentTypeLabel(school.training_type)}</p>
    {school.mentor && <p>导师姓名：{school.mentor}</p>}
    {school.research && <p>研究方向：{school.research}</p>}
  </div>
);

/**
 * The separator is worked out from the whole job and has a span of its own, so that it alone is
 * pale. Preserved white space keeps any spaces around it and any line breaks in the texts.
 */
const Job = ({ job }: { job: ResumeWorkExperience }) => (
  <div class="pb-12">
    <EntryHead name={job.company_name} period={periodText(job.start_time, job.end_time)} />
    <p class="mt-5 text-14 whitespace-pre-wrap break-words">
      {job.job_name}
      <span class="text-tertiary">{jobSeparator(job)}</span>
      {job.department}
    </p>
    <WrittenText class="mt-5" text={job.job_content} />
  </div>
);

/**
 * Takes a counted section spread as props. A missing list removes the heading and the summary too,
 * so Content can place it without a condition. Below the summary only the titles are listed.
 */
const Counted = ({ title, entries, summary }: CountedSection) =>
  isMissing(entries) ? null : (
    <Section title={title}>
      <SummaryLine parts={summary} />
      {entries?.map((entry) => (
        <p key={entry.id} class="mt-8 text-14 leading-[1.5] break-words">
          {entry.title}
        </p>
      ))}
    </Section>
  );
