/*
 * Supplies the blocks a job's page is put together from: header, description, employer and a bar
 * of actions. None of them loads anything or keeps state; the page hands in plain values and
 * children. JobHeader and JobDescription sit inside Section and so share its look, while Employer
 * draws its own card because that may have to be a button.
 */
import type { ComponentChildren } from 'preact';
import type { JobCompanyBrief } from '../../records/jobs.ts';
import { joined } from '../../records/joined.ts';
import { Icon, type IconName } from '../../ui/Icon.tsx';
import { Avatar } from '../../ui/NetworkImage.tsx';
import { TextTag } from '../../ui/TextTag.tsx';

/** A part of a job's page. */
export const Section = ({ title, children }: { title?: string; children: ComponentChildren }) => (
  <section class="mx-12 mt-10 p-15 rounded-12 bg-surface">
    {title && <h2 class="mb-10 text-16 font-semibold leading-[1.3]">{title}</h2>}
    {children}
  </section>
);

/**
 * The icon name of a fact is also its list key, so no two facts of one job should share an icon.
 */
interface HeaderProps {
  /**
   * A missing title leaves the heading empty, but the salary keeps its place at the right.
   */
  title: string | null | undefined;
  /** Null for a job that takes nobody any more. */
  salary: string | null;
  /** Place and requirements, each with its sign; what isn't known takes no room. */
  facts: readonly (readonly [IconName, string])[];
  /**
   * Each text serves as its own list key, so they should differ. Left out or empty, the whole row
   * goes away.
   */
  benefits?: readonly string[];
  /** Stands at the end of the facts. */
  status?: ComponentChildren;
}

/** What decides whether somebody reads on. */
export const JobHeader = ({ title, salary, facts, benefits = [], status }: HeaderProps) => (
  <Section>
    <div class="flex items-start gap-12 leading-[1.35]">
      <h2 class="flex-1 min-w-0 text-20 font-semibold line-clamp-4 break-words">{title}</h2>
      {salary === null ? (
        <span class="shrink-0 pt-3 text-15 text-tertiary">职位已下线</span>
      ) : (
        <span class="shrink-0 text-20 font-semibold text-urgent">{salary}</span>
      )}
    </div>
    <ul class="mt-12 flex flex-wrap gap-x-16 gap-y-6 text-14 text-secondary">
      {facts.map(
        ([icon, text]) =>
          text && (
            <li key={icon} class="min-w-0 flex items-center gap-4">
              <Icon name={icon} size={16} class="text-link" />
              {text}
            </li>
          ),
      )}
      {status && <li class="ml-auto">{status}</li>}
    </ul>
    {benefits.length > 0 && (
      <div class="mt-12 flex flex-wrap gap-6">
        {benefits.map((benefit) => (
          <TextTag key={benefit} text={benefit} />
        ))}
      </div>
    )}
  </Section>
);

/**
 * Uses `||` and not `??`, so that an empty short name also gives way to the full name. Without a
 * company the result is an empty string, never null.
 */
export const nameOf = (company: JobCompanyBrief | null): string => company?.short_name || company?.name || '';

/** The job as its recruiter wrote it, line by line. */
export const JobDescription = ({ text }: { text: string | null | undefined }) => (
  <Section title="职位详情">
    <p class="text-15 leading-[1.8] whitespace-pre-line break-words select-text">{text}</p>
  </Section>
);

/**
 * With `onClick` the whole card is a button with an arrow and a pressed colour; without it, a
 * plain block that promises no tap.
 */
export const Employer = ({ company, onClick }: { company: JobCompanyBrief | null; onClick?: () => void }) => {
  // An empty result drops the second line altogether, margin included.
  const about = joined(' · ', company?.company_category, company?.company_size);
  // The capital letter matters: JSX would take a lowercase name for a literal tag. `type` is
  // passed along with `onClick` only, so that the button doesn't submit a form and the div gets no
  // stray attribute.
  const Card = onClick ? 'button' : 'div';
  return (
    <Card
      {...(onClick && { type: 'button', onClick })}
      class={`w-[calc(100%-24px)] mx-12 mt-10 p-15 rounded-12 bg-surface flex items-center gap-10 text-left ${
        onClick ? 'active:bg-second' : ''
      }`}
    >
      <Avatar src={company?.logo} name={nameOf(company)} size={44} />
      <span class="flex-1 min-w-0">
        <span class="text-16 font-semibold leading-[1.3] line-clamp-2 break-words">{nameOf(company)}</span>
        {about && <span class="mt-4 block text-13 text-secondary">{about}</span>}
      </span>
      {onClick && <Icon name="chevronRight" class="text-tertiary" />}
    </Card>
  );
};

/** What to do next stays in sight below the job. */
export const ActionBar = ({ children }: { children: ComponentChildren }) => (
  <div class="shrink-0 px-15 py-10 flex gap-10 bg-surface border-t-[0.5px] border-outline *:flex-1">{children}</div>
);
