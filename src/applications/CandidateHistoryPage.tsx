/*
 * Shows the candidate's viewed jobs, chats and applications as tabs of one page. The index from
 * OwnListsPage picks the view from an array, which must keep the order of historyTabs.
 */
import { ChatHistoryTab } from '../im/pages.ts';
import { historyTabs } from '../records/options.ts';
import type { MyApplicationItem } from '../subjects/applications/records.ts';
import { RecordJobCard, timedJobCard } from '../subjects/jobs/RecordJobCard.tsx';
import { PagedDaysView } from '../ui/PagedDaysView.tsx';
import { myApplicationsProvider, viewedJobsProvider } from './history.ts';
import { OwnListsPage } from './OwnListsPage.tsx';

/**
 * Position of the applications in that array, opened when no tab is given. A given 0 is kept, as
 * ?? replaces only null and undefined.
 */
const APPLICATIONS = 2;

/** What the candidate has done to find work. */
export const CandidateHistoryPage = ({ tab }: { tab?: number | null }) => (
  <OwnListsPage
    title="求职记录"
    note="当前记录仅自己可见，单位无法看到您所浏览或者投递的其他职位信息"
    tabs={historyTabs}
    tab={tab ?? APPLICATIONS}
  >
    {(index) =>
      [<ViewedJobsTab key="view" />, <ChatHistoryTab key="chat" />, <MyApplicationsTab key="casting" />][index]
    }
  </OwnListsPage>
);

const ViewedJobsTab = () => <PagedDaysView provider={viewedJobsProvider} card={timedJobCard} />;

const MyApplicationsTab = () => <PagedDaysView provider={myApplicationsProvider} card={applicationCard} />;

/**
 * Unlike the other job tab, this card shows when the application was made, and treats only
 * job_status 1 as recruiting.
 */
const applicationCard = (job: MyApplicationItem) => (
  <RecordJobCard job={job} isRecruiting={job.job_status === 1} aside={job.created_at} />
);
