import { useHolder, useWatch } from '../../pages/index.ts';
import { RecordedDay } from '../../subjects/jobs/RecordJobCard.tsx';
import { PageStateView } from '../../ui/PageStateView.tsx';
import { RefreshListView } from '../../ui/RefreshListView.tsx';
import { chatHistoryProvider } from './ChatHistoryController.ts';

/** The jobs that the candidate has talked about. */
export function ChatHistoryTab() {
  const history = useHolder(chatHistoryProvider);
  const { days, status, error, footer } = useWatch(chatHistoryProvider);
  return (
    <PageStateView status={status} error={error} onRetry={history.refresh}>
      <RefreshListView items={days} footer={footer} onRefresh={history.refresh} onLoadMore={history.loadMore}>
        {(day, index) => <RecordedDay key={`${day.date}-${index}`} day={day} />}
      </RefreshListView>
    </PageStateView>
  );
}
