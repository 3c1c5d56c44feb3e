import { errorText, ResumeNotFoundError } from '../net/index.ts';
import { showCenterToast, showLoadingText } from '../ui/toast.tsx';
import { showApplyCompletionSheet } from './ApplyCompletionSheet.tsx';
import { showAttachmentResumePicker } from './AttachmentResumePickerSheet.tsx';
import { askForResume } from './askForResume.ts';
import type { JobDetailController } from './JobDetailController.ts';

/** A request on a weak network takes longer than the sign would stay by itself. */
const showSending = () => showLoadingText('请求中');

/** Leads through an application and says how it ended; touches are kept off the page while nothing is asked. */
export async function applyToJob(controller: JobDetailController, isOpen: () => boolean): Promise<void> {
  let endWaiting = showSending();
  const between =
    <A, R>(ask: (about: A) => Promise<R>) =>
    async (about: A): Promise<R | undefined> => {
      endWaiting();
      // Whoever has left the job meanwhile is not asked on another page.
      if (!isOpen()) return undefined;
      const answer = await ask(about);
      if (answer) endWaiting = showSending();
      return answer;
    };
  const applied = await controller.apply({
    fillGaps: between(showApplyCompletionSheet),
    chooseAttachment: between(showAttachmentResumePicker),
  });
  endWaiting();
  console.log('投递结果', applied);
  const { error } = controller.state;
  if (applied) showCenterToast('投递成功');
  else if (error instanceof ResumeNotFoundError && isOpen())
    await askForResume('您还未创建简历，请先创建简历', '去创建简历');
  else if (error) showCenterToast(errorText(error));
  else if (!isOpen()) showCenterToast('简历还没有投递，请回到职位继续');
}
