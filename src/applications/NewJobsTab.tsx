/*
 * Lists the pages held by newJobsProvider, with two optional boxes above them: how many jobs are
 * new, and a prompt to state what one looks for. The time of the last pull comes from the same
 * state and decides, card by card, which job is marked as new. The prompt leads to another page
 * and refreshes the provider afterwards.
 */
import { pushLocation, useWatch } from '../pages/index.ts';
import { JobCard } from '../subjects/jobs/JobCard.tsx';
import { Icon } from '../ui/Icon.tsx';
import { NothingYet } from '../ui/NothingYet.tsx';
import { PagedListView } from '../ui/PagedListView.tsx';
import { isFreshNewJob, newJobsProvider, newJobTimeLabel } from './newJobs.ts';

const BOX = 'mx-12 mt-10 px-12 py-10 rounded-8 bg-tint text-12 text-link';

/** Jobs for what the candidate looks for, the newest first. */
export function NewJobsTab() {
  // The count is compared with 0 in the header because a bare 0 before && would be rendered as
  // text.
  const { hasIntention, lastPullTime, newCount } = useWatch(newJobsProvider);
  return (
    <PagedListView
      provider={newJobsProvider}
      header={
        <>
          {newCount > 0 && <p class={BOX}>为你新发现 {newCount} 个职位</p>}
          {!hasIntention && <AskForIntention />}
        </>
      }
      empty={<NothingYet title="暂无新职位" note="稍后再来看看吧" />}
    >
      {(job, index) => (
        <JobCard
          key={job.id ?? index}
          job={job}
          isNew={isFreshNewJob(job, lastPullTime)}
          timeText={newJobTimeLabel(job.publish_ts)}
        />
      )}
    </PagedListView>
  );
}

/**
 * The refresh waits until the promise of pushLocation resolves. It is handed over unbound, so it
 * must work without its `this`.
 */
const AskForIntention = () => (
  <button
    type="button"
    class={`${BOX} w-[calc(100%-24px)] min-h-44 flex items-center text-left`}
    onClick={() => void pushLocation('/my/resume/hope').then(newJobsProvider.holder.pages.refresh)}
  >
    <span class="flex-1">设置求职意向，推荐更精准</span>
    <Icon name="chevronRight" size={16} />
  </button>
);
