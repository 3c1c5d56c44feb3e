import { isUnexplained } from '../net/errors.ts';
import { useHolder, useWatch } from '../pages/index.ts';
import { PageStatus } from '../state/index.ts';
import { LoadingView } from '../ui/LoadingView.tsx';
import { RecommendationHeading } from '../ui/RecommendationHeading.tsx';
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
    const text = error && !isUnexplained(error) ? error.message : undefined;
    return <StatusPlaceholderView kind={PlaceholderKind.networkError} text={text} onButton={feed.refresh} />;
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
  place ? <RecommendationHeading>为您推荐{place}职位</RecommendationHeading> : null;
