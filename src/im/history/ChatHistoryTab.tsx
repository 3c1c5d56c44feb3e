import { RecordedDay } from '../../subjects/jobs/RecordJobCard.tsx';
import { PagedListView } from '../../ui/PagedListView.tsx';
import { chatHistoryProvider } from './ChatHistoryController.ts';

/** The jobs that the candidate has talked about. */
export const ChatHistoryTab = () => (
  <PagedListView provider={chatHistoryProvider}>
    {(day, index) => <RecordedDay key={`${day.date}-${index}`} day={day} />}
  </PagedListView>
);
