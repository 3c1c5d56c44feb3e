import { CandidateInterviewDetailPage } from './CandidateInterviewDetailPage.tsx';
import { type InterviewCardProps, InterviewScheduleCard } from './cards.tsx';
import { InterviewManagementPage } from './InterviewManagementPage.tsx';
import {
  candidateInterviewHistoryProvider,
  candidateInterviewScheduleProvider,
  candidateInterviewStatsProvider,
} from './lists.ts';
import { InterviewStatus } from './records.ts';

export const CandidateInterviewManagementPage = () => (
  <InterviewManagementPage
    stats={candidateInterviewStatsProvider}
    schedule={candidateInterviewScheduleProvider}
    history={candidateInterviewHistoryProvider}
    Card={EmployerCard}
    Detail={CandidateInterviewDetailPage}
  />
);

const { invited, accepted, signedIn } = InterviewStatus;
const toCome: (number | null)[] = [invited, accepted, signedIn];

const EmployerCard = ({ interview, onTap }: InterviewCardProps) => (
  <InterviewScheduleCard
    interview={interview}
    onTap={onTap}
    tone={toCome.includes(interview.status) ? 'green' : 'none'}
    title={interview.company_name}
    subtitle={`${interview.type === 1 ? '线下面试' : '线上面试'} ${interview.job_title ?? ''}`}
    statusClass={interview.status === invited ? 'text-good' : ''}
  />
);
