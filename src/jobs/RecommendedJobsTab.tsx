/*
 * Shows the recommended jobs of one intention as a single list in which nearby jobs come before
 * those from a wider area. The controller keeps both in one array and marks the border with
 * `widenedFrom`, from which this code derives each card's position name and the place for the
 * headings.
 */
import { useWatch } from '../pages/index.ts';
import { JOB_CARD_HEIGHT, JobCard } from '../subjects/jobs/JobCard.tsx';
import { RecommendationHeading } from '../subjects/jobs/RecommendationHeading.tsx';
import { PagedListView } from '../ui/PagedListView.tsx';
import { recommendedJobsProvider } from './RecommendedJobsController.ts';

interface Props {
  intentionId: number | null;
  /** The intention's name. */
  keyword: string;
}

/** The jobs of one intention: those of the chosen area, and below them those from around it. */
export function RecommendedJobsTab({ intentionId, keyword }: Props) {
  const provider = recommendedJobsProvider(intentionId);
  const { widenedFrom, firstScopeTitle, secondScopeTitle } = useWatch(provider);
  return (
    <PagedListView provider={provider} entryHeight={JOB_CARD_HEIGHT} empty="没有符合条件的职位，放宽筛选或换个地区试试">
      {(job, index) => {
        // With `widenedFrom` 12, the cards 0 to 11 are nearby and 12 begins the wider area; null
        // means that all are nearby.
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
        // The wrapper is now the list's child, so it must carry the key of its card.
        return (
          <div key={card.key}>
            <ScopeTitle place={firstScopeTitle} />
            <ScopeTitle place={secondScopeTitle} />
            {card}
          </div>
        );
      }}
    </PagedListView>
  );
}

const ScopeTitle = ({ place }: { place: string | null }) =>
  place ? <RecommendationHeading>为您推荐{place}职位</RecommendationHeading> : null;
