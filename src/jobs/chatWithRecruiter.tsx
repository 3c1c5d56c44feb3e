import { ChatPage } from '../im/pages.ts';
import { errorText } from '../net/index.ts';
import { pushPage } from '../pages/index.ts';
import { employerImUid } from '../records/imAccounts.ts';
import { showCenterToast, showLoadingText } from '../ui/toast.tsx';
import { askForResume } from './askForResume.ts';
import { checkResume, hasResume } from './checkResume.ts';

async function loadResume() {
  const endWaiting = showLoadingText('请求中');
  try {
    return await checkResume();
  } finally {
    endWaiting();
  }
}

/** Opens the chat about a job, for who has a resume; ends when the chat is closed. */
export async function chatWithRecruiter(jobId: number, recruiter: number, isOpen: () => boolean): Promise<void> {
  const resume = hasResume() ? 'ready' : await loadResume();
  if (!isOpen()) return;
  if (resume === 'missing') return askForResume('您还没有创建简历，请先创建完善在线简历', '去完善简历');
  if (resume !== 'ready') return showCenterToast(errorText(resume));
  await pushPage(<ChatPage peerUid={employerImUid(recruiter)} jobId={jobId} fromJobDetail />);
}
