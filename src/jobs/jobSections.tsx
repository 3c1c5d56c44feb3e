import type { ComponentChildren } from 'preact';
import type { JobCompanyBrief } from '../records/jobs.ts';
import { Icon, type IconName } from '../ui/Icon.tsx';
import { Avatar } from '../ui/NetworkImage.tsx';
import type { JobHrBrief } from './records.ts';

/** A part of a job's page. */
export const Section = ({ title, children }: { title?: string; children: ComponentChildren }) => (
  <section class="mx-12 mt-10 p-15 rounded-12 bg-surface">
    {title && <h2 class="mb-10 text-16 font-semibold leading-[1.3]">{title}</h2>}
    {children}
  </section>
);

/** What a job asks for, each with its sign; what isn't known takes no room. */
export const JobFacts = ({ facts }: { facts: readonly (readonly [IconName, string])[] }) => (
  <ul class="mt-12 flex flex-wrap gap-x-16 gap-y-6 text-14 text-secondary">
    {facts.map(
      ([icon, text]) =>
        text && (
          <li key={icon} class="min-w-0 flex items-center gap-4">
            <Icon name={icon} size={16} class="text-brand dark:text-brand-300" />
            {text}
          </li>
        ),
    )}
  </ul>
);

export const nameOf = (company: JobCompanyBrief | null | undefined): string =>
  company?.short_name || company?.name || '';

interface RecruiterProps {
  hr: JobHrBrief | null | undefined;
  /** Stands in for a recruiter without a name. */
  unnamed: string;
  line: string;
}

export const Recruiter = ({ hr, unnamed, line }: RecruiterProps) => (
  <div class="flex items-center gap-10">
    <Avatar src={hr?.avatar} name={hr?.real_name || unnamed} size={44} />
    <div class="flex-1 min-w-0">
      <p class="flex items-baseline gap-8">
        <span class="min-w-0 text-16 font-semibold leading-[1.3] line-clamp-2 break-words">
          {hr?.real_name || unnamed}
        </span>
        <span class="shrink-0 text-12 text-tertiary">{hr?.active}</span>
      </p>
      <p class="mt-4 text-13 text-secondary line-clamp-2 break-words">{line}</p>
    </div>
  </div>
);

/** The job as its recruiter wrote it, line by line. */
export const JobDescription = ({ text }: { text: string | null | undefined }) => (
  <p class="text-15 leading-[1.8] whitespace-pre-line break-words select-text">{text}</p>
);
