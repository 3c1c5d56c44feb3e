import { useHolder, useWatch } from '../pages/index.ts';
import { PageStatus } from '../state/index.ts';
import { LoadingView } from '../ui/LoadingView.tsx';
import { RefreshListView } from '../ui/RefreshListView.tsx';
import { PlaceholderKind, StatusPlaceholderView } from '../ui/StatusPlaceholderView.tsx';
import { JOB_CARD_HEIGHT, JobCard } from '../ui/JobCard.tsx';
import { recommendedJobsProvider } from './RecommendedJobsController.ts';

interface Props {
  intentionId: number | null;
  /** The intention's name. */
  keyword: string;
}

/** The jobs of one intention: those of the chosen area, and below them those from around it. */
export function RecommendedJobsTab({ intentionId, keyword }: Props) {
  const provider = recommendedJobsProvider(intentionId);
  const feed = useHolder(provider);
  const { jobs, widenedFrom, firstScopeTitle, secondScopeTitle, status, error, footer } = useWatch(provider);
  if (status === PageStatus.initializedState || status === PageStatus.busyState) return <LoadingView />;
  if (status === PageStatus.errorState) {
    return <StatusPlaceholderView kind={PlaceholderKind.networkError} text={error?.message} onButton={feed.refresh} />;
  }
  return (
    <RefreshListView
      items={jobs}
      footer={footer}
      entryHeight={JOB_CARD_HEIGHT}
      onRefresh={feed.refresh}
      onLoadMore={feed.loadMore}
      empty={<StatusPlaceholderView kind={PlaceholderKind.empty} />}
    >
      {(job, index) => {
        const isNearby = widenedFrom === null || index < widenedFrom;
        const card = (
          <JobCard
            key={job.id ?? index}
            job={job}
            tracked
            source="home_recommend"
            keyword={keyword}
            position={isNearby ? 'home_recommend' : 'home_scope_province'}
          />
        );
        if (index !== widenedFrom) return card;
        return (
          <div key={card.key}>
            <ScopeTitle place={firstScopeTitle} />
            <ScopeTitle place={secondScopeTitle} />
            {card}
          </div>
        );
      }}
    </RefreshListView>
  );
}

const ScopeTitle = ({ place }: { place: string | null }) =>
  place ? (
    <h2 class="pt-20 pb-10 flex items-center justify-center gap-10 text-14 font-semibold">
      <span class="w-24 h-1 bg-outline" />
      <span class="bg-linear-to-r from-urgent to-brand bg-clip-text text-transparent">为您推荐{place}职位</span>
      <span class="w-24 h-1 bg-outline" />
    </h2>
  ) : null;
