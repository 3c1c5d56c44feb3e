import { type CardProps, ScheduleCard } from './cards.tsx';
import { InterviewDetailPage } from './InterviewDetailPage.tsx';
import { InterviewTabs } from './InterviewTabs.tsx';
import { employerHistoryProvider, employerScheduleProvider, employerStatsProvider } from './lists.ts';
import { InterviewStatus } from './records.ts';

export const EmployerInterviewManagementPage = () => (
  <InterviewTabs
    stats={employerStatsProvider}
    schedule={employerScheduleProvider}
    history={employerHistoryProvider}
    Card={CandidateCard}
    Detail={InterviewDetailPage}
  />
);

const CandidateCard = ({ interview, onTap }: CardProps) => (
  <ScheduleCard
    interview={interview}
    onTap={onTap}
    tone={interview.status === InterviewStatus.invited ? 'blue' : 'none'}
    title={interview.real_name}
    subtitle={interview.job_title}
  />
);
