import { type InterviewCardProps, InterviewScheduleCard } from './cards.tsx';
import { InterviewDetailPage } from './InterviewDetailPage.tsx';
import { InterviewManagementPage } from './InterviewManagementPage.tsx';
import {
  employerInterviewHistoryProvider,
  employerInterviewScheduleProvider,
  employerInterviewStatsProvider,
} from './lists.ts';
import { InterviewStatus } from './records.ts';

export const EmployerInterviewManagementPage = () => (
  <InterviewManagementPage
    stats={employerInterviewStatsProvider}
    schedule={employerInterviewScheduleProvider}
    history={employerInterviewHistoryProvider}
    Card={CandidateCard}
    Detail={InterviewDetailPage}
  />
);

const CandidateCard = ({ interview, onTap }: InterviewCardProps) => (
  <InterviewScheduleCard
    interview={interview}
    onTap={onTap}
    tone={interview.status === InterviewStatus.invited ? 'blue' : 'none'}
    title={interview.real_name}
    subtitle={interview.job_title}
  />
);
