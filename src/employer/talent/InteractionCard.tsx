import type { ComponentChildren } from 'preact';
import { ListedPerson } from '../resumes/ListedPerson.tsx';
import type { JobViewerItem, TalentFavouriteItem, ViewedResumeItem } from './records.ts';

interface Props {
  person: JobViewerItem | TalentFavouriteItem | ViewedResumeItem;
  /** What was done, beside the job's name. */
  before: string;
  after?: string;
  badge?: ComponentChildren;
  time?: string | null;
}

/** Somebody who did something about a job, or whose resume was read for one. */
export const InteractionCard = ({ person, before, after, badge, time }: Props) => (
  <ListedPerson
    person={person}
    time={time}
    foot={
      <>
        {badge}
        <span class="min-w-0 line-clamp-2 break-words">
          {person.job_title && (
            <>
              {before} <span class="text-link">{person.job_title}</span> {after}
            </>
          )}
        </span>
      </>
    }
  />
);
