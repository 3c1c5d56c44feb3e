/*
 * Carries out what a recruiter can do with an opened resume: start a chat, unlock the contact
 * details, and keep the resume or let it go. Each action gets a ResumeContext and works through
 * its controller, with perform around the requests. Before a chat opens, the company's
 * certification is checked first and then whether a conversation exists, because that decides
 * which job id ChatPage gets. Questions and offers appear as dialogs or sheets that lead to other
 * pages.
 */
import { WalletPage } from '../../billing/pages.ts';
import { ChatPage } from '../../im/pages.ts';
import { pushPage, pushSlideUpRoute } from '../../pages/index.ts';
import type { EmployerJobBrief } from '../../records/employerJobs.ts';
import { showAppDialog } from '../../ui/dialog.tsx';
import { perform } from '../../ui/perform.ts';
import { showTitledBottomSheet } from '../../ui/sheet.tsx';
import { ThemedButton } from '../../ui/ThemedButton.tsx';
import { showCenterToast } from '../../ui/toast.tsx';
import { ChatJobPickerPage, ConsultantContactPage, InAppCompanyCertificationPage } from '../pages.ts';
import type { ResumeViewController } from './ResumeViewController.ts';

/** In whose context the resume was opened. */
export interface ResumeContext {
  /**
   * Its state is read anew when an action needs it, since loading and unlocking can change it.
   */
  controller: ResumeViewController;
  /** 0 for no job. */
  jobId: number;
  jobTitle: string;
  /**
   * A function and not a flag, because the answer is needed after a wait, when the resume may have
   * been closed.
   */
  isOpen: () => boolean;
}

/** A conversation keeps its job with the id 0; any other begins it, or changes what it is about. */
const openChat = ({ controller }: ResumeContext, jobId: number) =>
  pushPage(<ChatPage peerUid={controller.state.imUid} jobId={jobId} />);

/**
 * Ends in a chat, a question or nothing. A missing company_auth, or data that hasn't loaded, leads
 * to the certification dialog before any request is made.
 */
export async function startChat(context: ResumeContext): Promise<unknown> {
  const { controller, jobId, jobTitle, isOpen } = context;
  if (!controller.state.data?.company_auth) {
    return showAppDialog({
      message: '您还为完成单位认证，请先完成单位认证',
      cancelText: '取消',
      confirmText: '去认证',
      onConfirm: (close) => {
        close();
        void pushPage(<InAppCompanyCertificationPage />);
      },
    });
  }
  // A conversation that nobody knows of yet would change its job without a question.
  const isKnown = controller.state.chatJob !== undefined;
  // undefined means not yet asked, while a loaded chatJob can still be empty. If perform gives a
  // falsy result, the chat isn't opened.
  if (!isKnown && !(await perform(controller.loadChatJob, { running: '操作中...' }))) return;
  // Read after the wait, because loadChatJob may just have filled it in.
  const { chatJob } = controller.state;
  if (!chatJob) {
    // With no conversation yet, the job of the context begins it; with job 0 the recruiter has to
    // pick one.
    if (jobId > 0) return openChat(context, jobId);
    showCenterToast('请选择沟通职位');
    const job = await pushSlideUpRoute<EmployerJobBrief>(<ChatJobPickerPage />);
    // The picker can close without a job, and the resume can be gone by the time it returns. In
    // both cases no chat opens.
    return job?.id && isOpen() && openChat(context, job.id);
  }
  // With a conversation about job 5002, a resume opened for 5002 or for no job goes on with id 0.
  // One opened for 5001 brings up the question below.
  if (jobId === 0 || chatJob.job_id === jobId) return openChat(context, 0);
  return showAppDialog({
    message: `您与该求职者已发起过沟通，是否就新职位【${jobTitle}】继续沟通？更换沟通职位将通知求职者`,
    cancelText: '取消',
    confirmText: '切换职位',
    // Refusing the switch still opens the chat, with 0 so that its job stays.
    onCancel: () => openChat(context, 0),
    onConfirm: (close) => {
      close();
      void openChat(context, jobId);
    },
  });
}

export const unlockResume = ({ controller, isOpen }: ResumeContext) =>
  perform(controller.unlock, {
    running: '下载中..',
    done: '下载成功',
    // A text that contains 余额不足 brings up the recharge sheet while the resume is open. Any other
    // text, or a closed resume, gets a toast.
    tell: (text) => (text.includes('余额不足') && isOpen() ? offerRecharge() : showCenterToast(text)),
  });

const offerRecharge = () =>
  showTitledBottomSheet(
    (close) => (
      <div class="px-15 pb-20">
        <p class="py-10 text-14 text-secondary">请先充值岫贝，再进行操作</p>
        <ThemedButton
          class="mt-10 w-full"
          label="立即充值"
          onClick={() => {
            // The sheet is closed before the wallet opens, so it doesn't wait there on the way
            // back.
            close();
            void pushPage(<WalletPage />);
          }}
        />
        <button
          type="button"
          class="mt-6 w-full min-h-44 text-12 text-tertiary active:opacity-60"
          onClick={() => void pushPage(<ConsultantContactPage />)}
        >
          如需更多会员套餐，请联系<span class="text-link">招聘顾问</span>咨询
        </button>
      </div>
    ),
    '岫贝余额不足',
  );

/**
 * Data that hasn't loaded counts as not kept, so the action is then collect.
 */
export const toggleCollect = ({ controller }: ResumeContext) =>
  perform(controller.state.data?.isFavourite ? controller.uncollect : controller.collect);
