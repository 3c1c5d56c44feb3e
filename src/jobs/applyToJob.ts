/*
 * Takes a candidate through applying for a job: the controller applies and calls back with
 * questions, which are sheets shown only while the job is open. The outcome is told by a toast,
 * and a missing resume leads to the offer to create one.
 */
import { ResumeNotFoundError, toApiError } from '../net/index.ts';
import { perform } from '../ui/perform.ts';
import { showCenterToast } from '../ui/toast.tsx';
import { showApplyCompletionSheet } from './ApplyCompletionSheet.tsx';
import { showAttachmentResumePicker } from './AttachmentResumePickerSheet.tsx';
import { askForResume } from './askForResume.ts';
import type { JobDetailController } from './JobDetailController.ts';

/** Leads through an application, and says how it ended also to who has left the job meanwhile. */
export async function applyToJob(controller: JobDetailController, isOpen: () => boolean): Promise<void> {
  // Nobody is asked on another page.
  const here =
    <A, R>(ask: (about: A) => Promise<R>) =>
    async (about: A): Promise<R | undefined> =>
      isOpen() ? ask(about) : undefined;
  // Once the job is closed a question yields undefined without showing its sheet.
  const questions = {
    fillGaps: here(showApplyCompletionSheet),
    chooseAttachment: here(showAttachmentResumePicker),
  };
  const apply = async () => {
    try {
      const applied = await controller.apply(questions);
      console.log('投递结果', applied);
      if (applied) showCenterToast('投递成功');
      else if (!isOpen()) showCenterToast('简历还没有投递，请回到职位继续');
      return 'heard';
    } catch (failure) {
      // Turned into a result so that `perform` doesn't see a failure; others are thrown on to it.
      if (toApiError(failure) instanceof ResumeNotFoundError) return 'no resume';
      throw failure;
    }
  };
  // Asked only after `perform` has finished, so the question doesn't come up during the running
  // request.
  if ((await perform(apply, { running: '请求中' })) === 'no resume')
    await askForResume('您还未创建简历，请先创建简历', '去创建简历');
}
