import { ChatPage } from '../im/pages.ts';
import { pushPage } from '../pages/index.ts';
import { employerImUid } from '../records/imAccounts.ts';
import { perform } from '../ui/perform.ts';
import { askForResume } from './askForResume.ts';
import { findResume, hasResume } from './findResume.ts';

/** Opens the chat about a job, for who has a resume; ends when the chat is closed. */
export async function chatWithRecruiter(jobId: number, recruiter: number): Promise<void> {
  const found = hasResume() ? 'resume' : await perform(findResume, { running: '请求中' });
  if (found === 'none') return askForResume('您还没有创建简历，请先创建完善在线简历', '去完善简历');
  if (found) await pushPage(<ChatPage peerUid={employerImUid(recruiter)} jobId={jobId} fromJobDetail />);
}
