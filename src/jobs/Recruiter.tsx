/*
 * Shows a recruiter's avatar, name and activity with one line of text below, and still has a name
 * to show when the recruiter is null.
 */
import { Section } from '../subjects/jobs/jobSections.tsx';
import type { JobHrBrief } from '../subjects/jobs/records.ts';
import { Avatar } from '../ui/NetworkImage.tsx';

interface RecruiterProps {
  hr: JobHrBrief | null;
  /** Stands in for a recruiter without a name. */
  unnamed: string;
  /**
   * Line breaks in it are kept, but what goes beyond two lines is cut off.
   */
  line: string;
}

/**
 * `||` lets an empty name, not only a missing one, give way to `unnamed`, in the avatar and the
 * text alike.
 */
export const Recruiter = ({ hr, unnamed, line }: RecruiterProps) => (
  <Section>
    <div class="flex items-center gap-10">
      <Avatar src={hr?.avatar} name={hr?.real_name || unnamed} size={44} />
      <div class="flex-1 min-w-0">
        <p class="flex items-baseline gap-8">
          <span class="min-w-0 text-16 font-semibold leading-[1.3] line-clamp-2 break-words">
            {hr?.real_name || unnamed}
          </span>
          <span class="shrink-0 text-12 text-tertiary">{hr?.active}</span>
        </p>
        <p class="mt-4 text-13 text-secondary whitespace-pre-wrap line-clamp-2 break-words">{line}</p>
      </div>
    </div>
  </Section>
);
