import { chooseChatAttachment } from '../../attachments/pages.ts';
import { ChatJobPickerPage } from '../../employer/pages.ts';
import { SendInterviewInvitationPage } from '../../interviews/pages.ts';
import { JobDetailPage } from '../../jobs/pages.ts';
import { isEmployerUser } from '../../net/index.ts';
import { canPopPage, pushPage, pushSlideUpRoute } from '../../pages/index.ts';
import { Files } from '../../platform/files.ts';
import { CastingApi } from '../../subjects/applications/CastingApi.ts';
import { EmployerChatApi } from '../../subjects/chats/EmployerChatApi.ts';
import { showAppDialog } from '../../ui/dialog.tsx';
import { previewAttachment } from '../../ui/media/previewAttachment.tsx';
import { PermissionHelper } from '../../ui/PermissionHelper.tsx';
import { showBottomActionSheet } from '../../ui/sheet.tsx';
import { showLoadingText, showToast } from '../../ui/toast.tsx';
import type { CardAction } from '../cards/cardParts.tsx';
import { GreetingSettingsPage } from '../pages.ts';
import { imSettingsApiForStoredRole } from '../phrases/ImSettingsApi.ts';
import { CandidateChatJobPickerPage } from './CandidateChatJobPickerPage.tsx';
import type { ChatQuickAction } from './ChatInputBar.tsx';
import type { ChatSessionHolder, Refusal } from './ChatSessionHolder.ts';

export const quickActions = (isEmployer: boolean): ChatQuickAction[] => [
  { type: 'image', label: '图片', icon: 'album' },
  ...(isEmployer
    ? ([
        { type: 'resume.request', label: '求简历', icon: 'document' },
        { type: 'casting.invite', label: '邀投递', icon: 'send' },
        { type: 'interview.invite', label: '面试邀请', icon: 'calendar' },
        { type: 'job.change', label: '换职位', icon: 'exchange' },
      ] as const)
    : ([{ type: 'resume.send', label: '发简历', icon: 'document' }] as const)),
];

interface Page {
  session: ChatSessionHolder;
  isOpen(): boolean;
  close(): void;
  /** The job's own page lies below the chat. */
  openedFromJob: number;
}

/** What a person can do on the chat page, with the questions, waiting signs and answers that belong to it. */
export function chatActions({ session, isOpen, close, openedFromJob }: Page) {
  /** Tells of the outcome, unless the page was left. */
  const tell = async (work: Promise<Refusal>, done = '') => {
    const text = (await work) ?? done;
    if (text && isOpen()) showToast(text);
  };

  const changeChatJob = async (apply: (jobId: number) => Promise<Refusal>) => {
    const { jobId } = session.state;
    const picked = isEmployerUser()
      ? (await pushSlideUpRoute<{ id: number | null }>(<ChatJobPickerPage jobId={jobId > 0 ? jobId : null} />))?.id
      : await pushPage<number>(<CandidateChatJobPickerPage peerUid={session.peerUid} />);
    if (picked && picked > 0) await tell(apply(picked));
  };

  const promptNoChatJob = () => {
    if (isEmployerUser()) return void showToast('暂无沟通职位，请从简历页发起沟通');
    void showAppDialog({
      message: '当前没有沟通的职位，请选择一个职位进行沟通',
      cancelText: '取消',
      confirmText: '选择职位',
      onConfirm: (closeDialog) => {
        closeDialog();
        return changeChatJob(session.startGreeting);
      },
    });
  };

  const canSend = (): boolean => {
    const { blocked, jobId, jobKnown } = session.state;
    if (blocked) showToast('您已屏蔽对方，解除屏蔽后才能继续沟通');
    // While the service has not said that there is no job, nobody is kept from writing.
    else if (jobId > 0 || !jobKnown) return true;
    else promptNoChatJob();
    return false;
  };

  const sendText = (text: string): boolean => {
    if (text.trim() === '') return true;
    if (!canSend()) return false;
    void tell(session.sendText(text));
    return true;
  };

  const pickAndSendImage = async (from: 'camera' | 'gallery') => {
    if (!canSend()) return;
    const [picked] = await Files.pick({ from });
    if (picked) await tell(session.sendImage(picked.path));
  };

  const sendPicture = () =>
    showBottomActionSheet([
      { label: '拍摄图片', onClick: () => PermissionHelper.requestCamera(() => pickAndSendImage('camera')) },
      { label: '相册图片', onClick: () => pickAndSendImage('gallery') },
    ]);

  const sendResume = async () => {
    const attachment = await chooseChatAttachment();
    if (attachment) await tell(session.sendAttachmentResume(attachment), '附件简历已发送');
  };

  const inviteToApply = async () => {
    const { jobId } = session.state;
    if (jobId <= 0) showToast('暂无沟通职位，请先切换沟通职位');
    else await tell(session.sendCastingInvite(jobId));
  };

  const inviteInterview = async () => {
    const { jobId, peerName } = session.state;
    if (jobId <= 0) return void showToast('暂无沟通职位，请先切换沟通职位');
    const endWaiting = showLoadingText('加载中...');
    try {
      const { data } = await EmployerChatApi.getCastingInfo(jobId, session.peerUserNumber());
      endWaiting();
      if (!isOpen()) return;
      const invitation = {
        candidateName: peerName,
        resumeId: data?.resumeId ?? null,
        jobId: data?.jobId && data.jobId > 0 ? data.jobId : jobId,
      };
      if (await pushPage<boolean>(<SendInterviewInvitationPage {...invitation} />)) await session.refreshAfterAction();
    } catch {
      endWaiting();
      if (isOpen()) showToast('加载面试信息失败，请重试');
    }
  };

  const acceptCastingInvite = async (msgId: string, jobId: number) => {
    if (jobId <= 0) return void showToast('职位信息缺失，请刷新后重试');
    const endWaiting = showLoadingText('投递中...');
    try {
      await CastingApi.apply(jobId, null);
    } catch {
      endWaiting();
      if (isOpen()) showToast('投递失败，请重试');
      return;
    }
    const refusal = await session.respondCastingInvite(msgId, true);
    endWaiting();
    if (isOpen()) showToast(refusal ?? '已接受邀约并投递');
  };

  const openJobDetail = (jobId: number) => {
    if (!(jobId > 0)) return;
    if (jobId === openedFromJob && canPopPage()) close();
    else void pushPage(<JobDetailPage jobId={jobId} />);
  };

  const runQuickAction = ({ type }: ChatQuickAction): unknown => {
    switch (type) {
      case 'image':
        return sendPicture();
      case 'resume.send':
        return sendResume();
      case 'resume.request':
        return tell(session.requestResume(), '已发送附件简历请求');
      case 'casting.invite':
        return inviteToApply();
      case 'interview.invite':
        return inviteInterview();
      case 'job.change':
        return changeChatJob(session.switchChatJob);
    }
  };

  const handleCardAction: CardAction = async (name, { msgId = '', jobId = '', interviewId = '', ...data }) => {
    switch (name) {
      case 'resume.request.agree': {
        const attachment = await chooseChatAttachment();
        return attachment && tell(session.agreeResumeRequest(msgId, attachment), '已发送附件简历');
      }
      case 'resume.request.reject':
        return tell(session.respondResumeRequest(msgId), '已拒绝');
      case 'casting.invite.agree':
        return acceptCastingInvite(msgId, Number(jobId) || 0);
      case 'casting.invite.reject':
        return tell(session.respondCastingInvite(msgId, false), '已拒绝');
      case 'interview.invite.agree':
        return tell(session.respondInterview(msgId, Number(interviewId) || 0, true), '已同意面试邀请');
      case 'interview.invite.reject':
        return tell(session.respondInterview(msgId, Number(interviewId) || 0, false), '已拒绝面试邀请');
      case 'resume.send.preview':
        return previewAttachment(data.url ?? '', data.fileName ?? '');
      case 'job.detail':
        return openJobDetail(Number(jobId));
      case 'greet.edit':
        return void pushPage(<GreetingSettingsPage />);
    }
  };

  const addCommonPhrase = async (text: string) => {
    try {
      await imSettingsApiForStoredRole().addPhrase(text);
      await session.loadCommonPhrases();
      if (isOpen()) showToast('已添加常用语');
    } catch {
      if (isOpen()) showToast('添加失败，请重试');
    }
  };

  return {
    sendText,
    runQuickAction,
    handleCardAction,
    openJobDetail,
    changeJob: () => changeChatJob(session.switchChatJob),
    resend: (message: Parameters<typeof session.resend>[0]) => canSend() && tell(session.resend(message)),
    unblock: async () => {
      if (!(await session.unblockPeer()) && isOpen()) showToast('操作失败，请重试');
    },
    menu: {
      copy: (text: string) => window.navigator.clipboard.writeText(text).catch(() => showToast('复制失败')),
      addPhrase: addCommonPhrase,
      recall: (msgId: string) => tell(session.recallMessage(msgId)),
    },
  };
}
