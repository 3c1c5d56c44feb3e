import { pushLocation, useHolder, useWatch } from '../pages/index.ts';
import { PageStatus } from '../state/index.ts';
import { JobCard } from '../subjects/jobs/JobCard.tsx';
import { Icon } from '../ui/Icon.tsx';
import { NothingYet } from '../ui/NothingYet.tsx';
import { PageStateView } from '../ui/PageStateView.tsx';
import { RefreshListView } from '../ui/RefreshListView.tsx';
import { isFreshNewJob, newJobsProvider, newJobTimeLabel } from './newJobs.ts';

const BOX = 'mx-12 mt-10 px-12 py-10 rounded-8 bg-brand/10 dark:bg-brand/25 text-12 text-brand dark:text-brand-300';

/** Jobs for what the candidate looks for, the newest first. */
export function NewJobsTab() {
  const { refresh, loadMore } = useHolder(newJobsProvider);
  const { jobs, hasIntention, lastPullTime, newCount, status, error, footer } = useWatch(newJobsProvider);
  return (
    <RefreshListView
      items={jobs}
      footer={footer}
      onRefresh={refresh}
      onLoadMore={loadMore}
      header={
        <>
          {newCount > 0 && <p class={BOX}>为你新发现 {newCount} 个职位</p>}
          {!hasIntention && <AskForIntention onReturn={refresh} />}
        </>
      }
      empty={
        status === PageStatus.emptyDataState ? (
          <NothingYet title="暂无新职位" note="稍后再来看看吧" />
        ) : (
          <PageStateView status={status} error={error} onRetry={refresh}>
            {null}
          </PageStateView>
        )
      }
    >
      {(job, index) => (
        <JobCard
          key={job.id ?? index}
          job={job}
          isNew={isFreshNewJob(job, lastPullTime)}
          timeText={newJobTimeLabel(job.publish_ts)}
        />
      )}
    </RefreshListView>
  );
}

const AskForIntention = ({ onReturn }: { onReturn: () => unknown }) => (
  <button
    type="button"
    class={`${BOX} w-[calc(100%-24px)] min-h-44 flex items-center text-left`}
    onClick={() => void pushLocation('/my/resume/hope').then(onReturn)}
  >
    <span class="flex-1">设置求职意向，推荐更精准</span>
    <Icon name="chevronRight" size={16} />
  </button>
);
