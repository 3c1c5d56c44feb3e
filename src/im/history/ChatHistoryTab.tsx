import { useHolder, useWatch } from '../../pages/index.ts';
import { DayHeading } from '../../ui/DayHeading.tsx';
import { PageStateView } from '../../ui/PageStateView.tsx';
import { RecordJobCard } from '../../ui/RecordJobCard.tsx';
import { RefreshListView } from '../../ui/RefreshListView.tsx';
import { chatHistoryProvider } from './ChatHistoryController.ts';

/** The jobs that the candidate has talked about. */
export function ChatHistoryTab() {
  const history = useHolder(chatHistoryProvider);
  const { days, status, error, footer } = useWatch(chatHistoryProvider);
  return (
    <PageStateView status={status} error={error} onRetry={history.refresh}>
      <RefreshListView items={days} footer={footer} onRefresh={history.refresh} onLoadMore={history.loadMore}>
        {({ date, list }, index) => (
          <section key={`${date}-${index}`}>
            <DayHeading date={date} />
            {list?.map((job, place) => (
              <RecordJobCard key={job.id ?? place} job={job} isRecruiting={job.status === 1} time={job.updated_at} />
            ))}
          </section>
        )}
      </RefreshListView>
    </PageStateView>
  );
}
