import { timedJobCard } from '../../subjects/jobs/RecordJobCard.tsx';
import { PagedDaysView } from '../../ui/PagedDaysView.tsx';
import { chatHistoryProvider } from './ChatHistoryController.ts';

/** The jobs that the candidate has talked about. */
export const ChatHistoryTab = () => <PagedDaysView provider={chatHistoryProvider} card={timedJobCard} />;
