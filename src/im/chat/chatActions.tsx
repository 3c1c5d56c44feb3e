/*
 * Turns taps on the input bar, the cards and a message's menu into calls on one chat session.
 * Messages and pictures pass canSend first, while quick actions about a job pass forJob, which
 * loads the chat if its job is not known yet. The work itself is done by the session's outbox and
 * by chatRequests; perform runs it with the words to be shown. Tables keyed by action name connect
 * the buttons and cards to these functions.
 */
import { chooseChatAttachment } from '../../attachments/pages.ts';
import { ChatJobPickerPage } from '../../employer/pages.ts';
import { SendInterviewInvitationPage } from '../../interviews/pages.ts';
import { JobDetailPage } from '../../jobs/pages.ts';
import { isEmployerUser } from '../../net/index.ts';
import { canPopPage, pushPage, pushSlideUpRoute } from '../../pages/index.ts';
import { Files } from '../../platform/files.ts';
import type { EmployerJobBrief } from '../../records/employerJobs.ts';
import { EmployerChatApi } from '../../subjects/chats/EmployerChatApi.ts';
import { confirmed } from '../../ui/dialog.tsx';
import { previewAttachment } from '../../ui/media/previewAttachment.tsx';
import { PermissionHelper } from '../../ui/PermissionHelper.tsx';
import { perform } from '../../ui/perform.ts';
import { showBottomActionSheet } from '../../ui/sheet.tsx';
import { showToast } from '../../ui/toast.tsx';
import type { CardActionName, CardData } from '../cards/cardParts.tsx';
import { ImFailure } from '../ImFailure.ts';
import { GreetingSettingsPage } from '../pages.ts';
import { chatGreetingSettingsProvider } from '../phrases/ChatGreetingSettingsHolder.ts';
import { MessageKind } from '../records.ts';
import { CandidateChatJobPickerPage } from './CandidateChatJobPickerPage.tsx';
import type { ChatQuickAction } from './ChatInputBar.tsx';
import type { ChatSessionHolder } from './ChatSessionHolder.ts';
import type { OutgoingMessage } from './ChatSessionState.ts';
import { chatRequests } from './chatRequests.ts';

/**
 * The picture comes first for both sides; a recruiter gets four more actions and a candidate one.
 * The literal types are kept by "as const", so a misspelt type does not compile.
 */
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

/**
 * The actions are bound to this one session, so another chat needs a set of its own.
 */
interface Page {
  session: ChatSessionHolder;
  /**
   * Called only to get back to the job's page that lies below; see openJobDetail.
   */
  close(): void;
  /** The job's own page lies below the chat. */
  openedFromJob: number;
}

/** What a person can do on the chat page, with the questions, waiting signs and answers that belong to it. */
export function chatActions({ session, close, openedFromJob }: Page) {
  const { outbox } = session;
  const requests = chatRequests(session);
  /** It is told off the messages. */
  const inChat = { tell: showToast };

  /** The person's answer to a card. */
  const answer = (send: () => Promise<void>, done: string, failed = '操作失败，请重试') =>
    perform(send, { done, failed, ...inChat });

  // One greeting at a time: while the session is busy, a second tap gets a word and no request. A
  // caller with another place for words passes its own tell, which stands after inChat so that it
  // wins.
  const startGreeting = async (jobId: number, tell: (text: string) => unknown = showToast) => {
    if (session.state.busy) tell('正在发起沟通，请稍候');
    else await perform(() => requests.startGreeting(jobId), { failed: '发起沟通失败，请重试', ...inChat, tell });
  };

  /** The recruiter says what the talk is about. */
  const changeChatJob = async () => {
    // The picker gets null instead of 0 when the chat has no job yet.
    const { jobId } = session.state;
    const job = await pushSlideUpRoute<EmployerJobBrief>(<ChatJobPickerPage jobId={jobId > 0 ? jobId : null} />);
    // Closing the picker without a choice gives no job, and then nothing is asked of the service.
    if (job?.id) await perform(() => requests.switchChatJob(job), { failed: '切换职位失败，请重试', ...inChat });
  };

  // A recruiter can only be told, because the chat has to begin from a resume. A candidate may
  // choose a job here, and the choice begins the greeting; declining the question or leaving the
  // picker ends it quietly.
  const promptNoChatJob = async () => {
    if (isEmployerUser()) return void showToast('暂无沟通职位，请从简历页发起沟通');
    const message = '当前没有沟通的职位，请选择一个职位进行沟通';
    if (!(await confirmed({ message, confirmText: '选择职位' }))) return;
    const jobId = await pushPage<number>(<CandidateChatJobPickerPage peerUid={session.peerUid} />);
    if (jobId) await startGreeting(jobId);
  };

  // Answers at once and has already told the person why when it says no, so callers just stop.
  // With jobId 0 it says yes while jobKnown is false, and no, with the question about a job, once
  // jobKnown is true. Being blocked counts before either.
  const canSend = (): boolean => {
    const { blocked, jobId, jobKnown } = session.state;
    if (blocked) showToast('您已屏蔽对方，解除屏蔽后才能继续沟通');
    // While the service has not said that there is no job, nobody is kept from writing.
    else if (jobId > 0 || !jobKnown) return true;
    else void promptNoChatJob();
    return false;
  };

  // The words for a failed sending; the message itself stays in the outbox, marked as failed, and
  // can be sent again.
  const send = (run: () => Promise<void>, isPicture = false) =>
    perform(run, { otherwise: isPicture ? '图片发送失败，请重试' : '发送失败，请重试', ...inChat });

  // True means that the text is dealt with, not that it has arrived: blank text is dropped with
  // true, and real text gives true as soon as its sending has begun. False means that the person
  // may not write now. The text goes out as typed; trim() serves only the test for blank.
  const sendText = (text: string): boolean => {
    if (text.trim() === '') return true;
    if (!canSend()) return false;
    void send(() => outbox.sendText(text));
    return true;
  };

  const pickAndSendImage = async (from: 'camera' | 'gallery') => {
    // Asked before the camera or gallery opens, so nobody chooses a picture that can't be sent.
    if (!canSend()) return;
    const [picked] = await Files.pick({ from });
    if (picked) await send(() => outbox.sendImage(picked.path), true);
  };

  // The camera needs a permission first, and the picking runs as what follows it; the gallery
  // opens directly.
  const sendPicture = () =>
    showBottomActionSheet([
      { label: '拍摄图片', onClick: () => PermissionHelper.requestCamera(() => pickAndSendImage('camera')) },
      { label: '相册图片', onClick: () => pickAndSendImage('gallery') },
    ]);

  /** For what is about the chat's job; without one the person reads what is missing. */
  const forJob = async (run: (jobId: number) => unknown, missing: string) => {
    // On a slow line the chat may be open before anybody can tell.
    if (!session.state.jobKnown && !(await perform(() => session.fresh(), { running: '加载中...', ...inChat }))) return;
    // Read after the loading above, which may have brought the job; a value taken earlier could
    // still be 0.
    const { jobId } = session.state;
    await (jobId > 0 ? run(jobId) : showToast(missing));
  };

  // The job's number is not passed on: forJob only makes sure that there is one. Leaving the
  // choice without a file sends nothing.
  const sendResume = async () => {
    const attachment = await chooseChatAttachment();
    const words = { done: '附件简历已发送', failed: '发送失败，请重试', ...inChat };
    if (attachment) await perform(() => requests.sendAttachmentResume(attachment), words);
  };

  const requestResume = () =>
    perform(requests.requestResume, { done: '已发送附件简历请求', failed: '请求发送失败，请重试', ...inChat });

  const inviteToApply = (jobId: number) =>
    perform(() => requests.sendCastingInvite(jobId), { failed: '邀投发送失败，请重试', ...inChat });

  // The invitation needs facts about the candidate's application, so these are fetched before the
  // page opens; without them it does not open.
  const inviteInterview = async (chatJob: number) => {
    const info = await perform(() => EmployerChatApi.getCastingInfo(chatJob, session.peerUserNumber()), {
      running: '加载中...',
      failed: '加载面试信息失败，请重试',
      ...inChat,
    });
    if (!info) return;
    // An answer without data gives no resume and no job, and the invitation is still possible with
    // the chat's own job.
    const { resumeId = null, jobId } = info.data ?? {};
    // The job of the application goes first if it is a real one: 5002 there and 5001 in the chat
    // gives 5002, while 0 or nothing gives 5001.
    const invitation = { candidateName: session.state.peerName, resumeId, jobId: jobId && jobId > 0 ? jobId : chatJob };
    // The invitation is made on the other page, outside this session, so the chat has to load
    // again to show it.
    if (await pushPage<boolean>(<SendInterviewInvitationPage {...invitation} />)) await session.refreshIfActive();
  };

  // Two steps in a fixed order: the application first, then the answer to the card. If the
  // application fails, the card stays open and can be tapped again.
  const acceptCastingInvite = async (msgId: string, jobId: number) => {
    if (jobId <= 0) return void showToast('职位信息缺失，请刷新后重试');
    const accept = async () => {
      // Whatever the reason, the person reads that applying failed, which tells this step from a
      // failure of the next one.
      await requests.apply(jobId).catch(() => {
        throw new ImFailure(5000, '投递失败，请重试');
      });
      // If this fails, the application already stands. Accepting once more is still possible,
      // because applying twice for the same job succeeds.
      await requests.respondCastingInvite(msgId, true);
    };
    await perform(accept, {
      running: '投递中...',
      done: '已接受邀约并投递',
      otherwise: '操作失败，请重试',
      ...inChat,
    });
  };

  // A card without a usable number arrives here as 0, and then a word is shown and no request is
  // made.
  const answerInterview = (msgId: string, interviewId: number, agree: boolean) =>
    interviewId > 0
      ? answer(() => requests.respondInterview(msgId, interviewId, agree), agree ? '已同意面试邀请' : '已拒绝面试邀请')
      : showToast('面试信息缺失，请刷新后重试');

  const openJobDetail = (jobId: number) => {
    // Written this way round to catch NaN as well, which is what Number makes of a card without a
    // job; jobId <= 0 would let it through.
    if (!(jobId > 0)) return;
    // If the chat was opened from this very job, going back shows its page again and avoids a
    // second copy on top.
    if (jobId === openedFromJob && canPopPage()) close();
    else void pushPage(<JobDetailPage jobId={jobId} />);
  };

  // The Record type demands an entry for each quick action, so a new type does not compile until
  // it can be run. Pictures need canSend, four actions need a job, and changing the job needs
  // neither.
  const quickActionRuns: Record<ChatQuickAction['type'], () => unknown> = {
    image: sendPicture,
    'resume.send': () => forJob(sendResume, '请先选择沟通职位'),
    'resume.request': () => forJob(requestResume, '请先选择沟通职位'),
    'casting.invite': () => forJob(inviteToApply, '暂无沟通职位，请先切换沟通职位'),
    'interview.invite': () => forJob(inviteInterview, '暂无沟通职位，请先切换沟通职位'),
    'job.change': changeChatJob,
  };

  // What a card carries is loosely filled, so absent texts become empty and numbers are converted
  // here, before the functions above check them.
  const cardActions: Record<CardActionName, (data: CardData) => unknown> = {
    // The file is chosen before anything is sent. Without a choice the card stays unanswered, and
    // the 0 in the request is never used, since the last line then returns before calling send.
    async 'resume.request.agree'({ msgId = '' }) {
      const attachment = await chooseChatAttachment();
      const send = () => requests.agreeResumeRequest(msgId, attachment ?? 0);
      return attachment && answer(send, '已发送附件简历', '发送失败，请重试');
    },
    'resume.request.reject': ({ msgId = '' }) => answer(() => requests.respondResumeRequest(msgId), '已拒绝'),
    'casting.invite.agree': ({ msgId = '', jobId }) => acceptCastingInvite(msgId, Number(jobId) || 0),
    'casting.invite.reject': ({ msgId = '' }) => answer(() => requests.respondCastingInvite(msgId, false), '已拒绝'),
    'interview.invite.agree': ({ msgId = '', interviewId }) => answerInterview(msgId, Number(interviewId) || 0, true),
    'interview.invite.reject': ({ msgId = '', interviewId }) => answerInterview(msgId, Number(interviewId) || 0, false),
    'resume.send.preview': ({ url = '', fileName = '' }) => previewAttachment(url, fileName),
    'job.detail': ({ jobId }) => openJobDetail(Number(jobId)),
    'greet.edit': () => void pushPage(<GreetingSettingsPage />),
  };

  return {
    startGreeting,
    sendText,
    runQuickAction: ({ type }: ChatQuickAction) => quickActionRuns[type](),
    handleCardAction: (name: CardActionName, data: CardData) => cardActions[name](data),
    openJobDetail,
    changeChatJob,
    // The same message with the same id, so it takes its old place in the outbox. A picture whose
    // upload had finished has no path any more, and only the message goes out again. It passes
    // canSend like a new one, since the peer may have been blocked meanwhile.
    resend: (message: OutgoingMessage) =>
      canSend() && send(() => outbox.send(message), message.kind === MessageKind.picture),
    unblock: () => perform(session.unblockPeer, { failed: '操作失败，请重试', ...inChat }),
    menu: {
      // The browser may refuse the clipboard; that is the one case in which the person is told
      // something here.
      copy: (text: string) => window.navigator.clipboard.writeText(text).catch(() => showToast('复制失败')),
      addCommonPhrase: (text: string) =>
        perform(() => chatGreetingSettingsProvider.holder.phraseAdder()(text), {
          done: '已添加常用语',
          otherwise: '添加失败，请重试',
          ...inChat,
        }),
      recall: (msgId: string) =>
        perform(() => requests.recallMessage(msgId), { otherwise: '撤回失败，请重试', ...inChat }),
    },
  };
}
