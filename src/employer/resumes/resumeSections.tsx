/*
 * Draws a candidate's resume as a column of sections. ResumeSections takes the loaded data apart
 * and hands the pieces to small components, and plain functions turn the entries of work,
 * education and theses into elements. The resume can be null and so can its fields, so values are
 * reached with `?.` and a part without content is either left out or replaced by a short note.
 * Nothing here loads data or keeps state; opening the attachment is passed up through a callback.
 */
import { printReal } from '../../records/index.ts';
import { joined } from '../../records/joined.ts';
import { Section } from '../../subjects/jobs/jobSections.tsx';
import { SexMark } from '../../subjects/resume/PersonCard.tsx';
import { EntryHead, WrittenText } from '../../subjects/resume/resumeEntries.tsx';
import { Icon, type IconName } from '../../ui/Icon.tsx';
import { Avatar } from '../../ui/NetworkImage.tsx';
import type {
  ResumeContact,
  ResumeViewData,
  ResumeViewEducation,
  ResumeViewResume,
  ResumeViewThesis,
  ResumeViewWork,
} from './resumeRecords.ts';

/**
 * The data must be there already: `data` is taken apart without a check, though the resume,
 * casting and contact inside it may be null.
 */
interface Props {
  data: ResumeViewData;
  onOpenAttachment: () => void;
}

/** A candidate's whole resume, as a recruiter reads it. */
export const ResumeSections = ({ data: { resume, casting, contact }, onOpenAttachment }: Props) => (
  <article class="pb-16">
    <Person resume={resume} />
    {contact && <Contact contact={contact} />}
    {casting?.attachment?.file_path && <SentFile onOpen={onOpenAttachment} />}
    <BasicInformation resume={resume} />
    <Section title="求职期望">
      <p class="flex items-start gap-12 text-14 leading-[1.6]">
        <span class="flex-1 min-w-0 break-words">{resume?.job_intention_text}</span>
        <span class={`shrink-0 font-semibold ${resume?.job_salary === '面议' ? 'text-urgent' : 'text-link'}`}>
          {resume?.job_salary}
        </span>
      </p>
      <WrittenText text={resume?.job_area_text} />
    </Section>
    <Section title="工作/实习经历">
      {resume?.job_history_list?.length ? resume.job_history_list.map(work) : <Nothing text="暂未填写工作经历" />}
    </Section>
    <Section title="教育经历">
      {resume?.education_list?.length ? resume.education_list.map(school) : <Nothing text="暂未填写学习经历" />}
    </Section>
    <Text title="获得证书" text={joined(' ', ...certificatesOf(resume))} />
    <Text title="专业技能" text={resume?.professional} />
    {resume?.thesis_list?.length ? <Section title="发表论文">{resume.thesis_list.map(thesis)}</Section> : null}
    <Text title="参加会议" text={resume?.meeting} />
  </article>
);

/**
 * Null is allowed, so the sections that take this still draw their frame when there is no resume.
 */
interface ResumeProps {
  resume: ResumeViewResume | null;
}

function Person({ resume }: ResumeProps) {
  // Takes the first entry of the list as it arrives, without sorting by date. The empty array
  // keeps the destructuring from failing on a null list and leaves `job` undefined.
  const [job] = resume?.job_history_list ?? [];
  const [education] = resume?.education_list ?? [];
  // Work goes before education: with any job the line names company and post, and school and
  // subject appear just for somebody without one. The icon below follows the same choice, so both
  // must change together.
  const latest = job
    ? joined(' · ', job.company_name, job.job_name)
    : joined(' · ', education?.school, education?.profess);
  // The line with the icon is left out when `latest` is empty, while the name and the search
  // status keep their places.
  return (
    <header class="px-20 pt-10 pb-16 flex items-start gap-15 bg-surface">
      <div class="flex-1 min-w-0">
        <h2 class="text-18 font-semibold leading-[1.4] break-words">{resume?.real_name}</h2>
        {latest && (
          <p class="mt-6 flex items-center gap-6 text-13 text-secondary">
            <Icon name={job ? 'briefcase' : 'education'} size={16} class="text-tertiary" />
            <span class="truncate">{latest}</span>
          </p>
        )}
        <p class="mt-6 text-14 text-secondary">{resume?.job_search_status}</p>
      </div>
      <span class="relative shrink-0">
        <Avatar src={resume?.avatar} name={resume?.real_name} size={50} />
        <SexMark sex={resume?.sex} />
      </span>
    </header>
  );
}

/**
 * Rendered just when the contact record exists; each of its two ways can still be empty.
 */
const Contact = ({ contact: { mobile, email } }: { contact: ResumeContact }) => (
  <Section title="联系方式">
    <Way icon="phone" text={mobile} link="tel" />
    <Way icon="mail" text={email} link="mailto" />
  </Section>
);

/**
 * `link` is the scheme of the address, so "tel" and a number give an href that dials, and "mailto"
 * opens a mail. Without text there is no href, and the row is then no link.
 */
const Way = ({ icon, text, link }: { icon: IconName; text: string | null; link: string }) => (
  <a href={text ? `${link}:${text}` : undefined} class="min-h-44 flex items-center gap-10 text-16 font-semibold">
    <Icon name={icon} size={18} class="text-tertiary" />
    <span class="min-w-0 break-all select-text">{text}</span>
  </a>
);

/**
 * Shown if the attachment has a file_path. It doesn't get the path itself, because the caller
 * knows how to open the file.
 */
const SentFile = ({ onOpen }: { onOpen: () => void }) => (
  <button
    type="button"
    class="w-[calc(100%-24px)] mx-12 mt-10 p-15 flex items-center gap-12 rounded-12 bg-surface text-left active:bg-second"
    onClick={onOpen}
  >
    <Icon name="document" size={34} strokeWidth={1.25} class="text-link" />
    <span>
      <span class="block text-16 font-semibold">该人才投递的附件简历</span>
      <span class="mt-4 block text-14 text-link">{'查看附件 >'}</span>
    </span>
  </button>
);

/**
 * The line at the top gets an empty text for an age of 0 or null, so 岁 doesn't stand there without
 * a number.
 */
function BasicInformation({ resume }: ResumeProps) {
  // Pairs of label and value in the order of display. The label is also the React-style key, so
  // two facts mustn't share one.
  const facts = [
    ['是否规培', resume?.training_cert],
    ['执业证书', resume?.job_cert],
    ['职称', resume?.job_title_cert],
    ['现居地', resume?.area],
    ['户籍地', resume?.registration],
  ] as const;
  // A fact whose value is an empty text loses its whole row, label included.
  return (
    <Section title="基本信息">
      <p class="mb-6 text-14">
        {joined(' · ', resume?.age ? `${resume.age}岁` : '', resume?.education_label, resume?.service_year)}
      </p>
      <dl>
        {facts.map(
          ([label, value]) =>
            value !== '' && (
              <div key={label} class="py-4 flex leading-[1.5]">
                <dt class="w-1/4 shrink-0 text-12 leading-[21px] text-tertiary">{label}</dt>
                <dd class="flex-1 min-w-0 text-14 break-words">{value}</dd>
              </div>
            ),
        )}
      </dl>
      {resume?.description && <WrittenText class="mt-8" text={resume.description} />}
    </Section>
  );
}

/**
 * Called by map as a plain function, so the key has to sit on the element it returns. The index
 * steps in when an entry has no id. The top margin is dropped for the first entry, which would
 * otherwise stand too far below the title.
 */
const work = (job: ResumeViewWork, index: number) => (
  <div key={job.id ?? index} class="mt-16 first-of-type:mt-0">
    <EntryHead isWhole name={job.company_name} period={joined('~', job.start_time, job.end_time)} />
    <p class="mt-4 text-13 text-tertiary">{joined('·', job.department, job.job_name)}</p>
    <WrittenText class="mt-5" text={job.job_content} />
  </div>
);

/**
 * The subject gets a dividing line on its left, so the span is left out as a whole when there is
 * none. The same goes for the research line, whose label would otherwise stand alone.
 */
const school = (entry: ResumeViewEducation, index: number) => (
  <div key={entry.id ?? index} class="mt-16 first-of-type:mt-0">
    <EntryHead isWhole name={entry.school} period={joined(' ~ ', entry.start_time, entry.end_time)} />
    <p class="mt-4 text-14 text-secondary">
      {joined(' ', entry.education, entry.education_type)}
      {entry.profess && <span class="ml-10 pl-10 border-l-[0.5px] border-tertiary">{entry.profess}</span>}
    </p>
    {entry.research && <WrittenText class="mt-5" text={`研究方向：${entry.research}`} />}
  </div>
);

/**
 * The first three also appear one by one under the basic information; language_cert is added here.
 * A null resume gives four undefined values, not an empty array.
 */
const certificatesOf = (resume: ResumeViewResume | null) => [
  resume?.training_cert,
  resume?.job_cert,
  resume?.job_title_cert,
  resume?.language_cert,
];

/**
 * Journal and author order each bring their own brackets, so a missing one leaves no empty pair.
 * The factor is shown above 0: 3.2 gets its mark, while 0 and null get none.
 */
const thesis = ({ id, title, journal, author_order, factor }: ResumeViewThesis, index: number) => (
  <p key={id ?? index} class="mb-8 last:mb-0 text-14 leading-[1.6] break-words">
    {title}
    <span class="text-12 text-link">
      {journal && ` [${journal}]`}
      {author_order && ` [${author_order}]`}
    </span>
    {factor !== null && factor > 0 && <span class="text-12 text-accent"> [影响因子：{printReal(factor)}分]</span>}
  </p>
);

/**
 * Leaves out the title together with the text when there is nothing to show, whereas work and
 * education keep their title and show Nothing. In this module the name hides the DOM's global
 * Text.
 */
const Text = ({ title, text }: { title: string; text: string | null | undefined }) =>
  text ? (
    <Section title={title}>
      <WrittenText text={text} />
    </Section>
  ) : null;

/**
 * Stands in for an empty list, so that the reader sees that the candidate gave no entries.
 */
const Nothing = ({ text }: { text: string }) => <p class="text-14 text-tertiary">{text}</p>;
