/*
 * Reduces a loosely typed job record to a flat set of texts and draws those texts as a card. The
 * record goes through chatJobSummary first, which settles the two spellings of keys, so the card
 * itself deals with plain strings. A part whose text is empty is left out of the card, and hasJob
 * lets callers choose another display when neither title nor id is known.
 */
import { asStringOrEmpty, type JsonMap } from '../../records/index.ts';
import { joined } from '../../records/joined.ts';
import { Avatar } from '../../ui/NetworkImage.tsx';
import { MessageCardFrame } from './MessageCardFrame.tsx';

/** A job as a card shows it; older messages name its parts in another way. */
export function chatJobSummary(job: JsonMap | null) {
  // The key with underscores wins even when it holds an empty string, because ?? passes on only
  // from null and undefined. With no job at all, each field becomes an empty text.
  const of = (key: string) => {
    // 'hr_avatar' becomes 'hrAvatar', the spelling tried second.
    const older = key.replace(/_(\w)/g, (_, letter: string) => letter.toUpperCase());
    return asStringOrEmpty(job?.[key] ?? job?.[older]);
  };
  // The tags drop empty texts: a city without an area is trimmed to the city alone, and with
  // neither the tag vanishes.
  return {
    jobId: of('job_id'),
    jobTitle: of('job_title'),
    salary: of('salary'),
    employer: joined(' ', of('company_name'), of('hospital_level'), of('company_size')),
    tags: [`${of('city_name')} ${of('area_name')}`.trim(), of('experience'), of('education')].filter(Boolean),
    jobDesc: of('job_desc'),
    hrAvatar: of('hr_avatar'),
    hrName: of('hr_name'),
    hrPost: of('hr_post'),
  };
}

export type ChatJobSummary = ReturnType<typeof chatJobSummary>;

/**
 * Either one is enough, so a job with a title but no id is still drawn, though it can't be opened.
 */
export const hasJob = ({ jobTitle, jobId }: ChatJobSummary): boolean => jobTitle !== '' || jobId !== '';

interface Props {
  summary: ChatJobSummary;
  caption: string;
  onTap?: () => void;
}

export const ChatJobSummaryCard = ({ summary, caption, onTap }: Props) => (
  <MessageCardFrame onTap={onTap} width="100%">
    <span class="flex items-start gap-8 text-16 font-semibold leading-[1.3]">
      <span class="flex-1 min-w-0 line-clamp-2 break-words">{summary.jobTitle}</span>
      {summary.salary && <span class="shrink-0 text-urgent">{summary.salary}</span>}
    </span>
    {summary.employer && <span class="mt-6 block truncate text-13 text-secondary">{summary.employer}</span>}
    {summary.tags.length > 0 && (
      <span class="mt-8 flex flex-wrap gap-6">
        {summary.tags.map((tag) => (
          <span key={tag} class="px-6 py-2 rounded-4 bg-chip text-10 text-secondary">
            {tag}
          </span>
        ))}
      </span>
    )}
    {summary.jobDesc && <span class="mt-8 line-clamp-2 text-13 text-tertiary">{summary.jobDesc}</span>}
    {(summary.hrAvatar || summary.hrName) && (
      <span class="mt-8 flex items-center gap-6 text-13 text-secondary">
        {summary.hrAvatar && <Avatar src={summary.hrAvatar} name={summary.hrName} size={28} />}
        <span class="truncate">{joined(' · ', summary.hrName, summary.hrName && summary.hrPost)}</span>
      </span>
    )}
    {caption && <span class="mt-8 block text-10 text-tertiary">{caption}</span>}
  </MessageCardFrame>
);
