import { AnalyticsTracker } from '../../net/AnalyticsTracker.ts';
import { isEmployerUser } from '../../net/index.ts';
import { GreetStartedEvent, InterviewsChangedEvent } from '../../state/events.ts';
import { EventBus, family, keptHolder } from '../../state/index.ts';
import { CandidateChatApi } from '../../subjects/chats/CandidateChatApi.ts';
import { EmployerChatApi } from '../../subjects/chats/EmployerChatApi.ts';
import { ImService } from '../ImService.ts';
import { ImFailure, ImMessage, ImPeer } from '../records.ts';
import { ChatSession } from './ChatSession.ts';
import { mergeMessagesBySeq, type OutgoingMessage } from './ChatSessionState.ts';
import { Outbox } from './Outbox.ts';

/** Why something was not done, in words for the person; null when it was done. */
export type Refusal = string | null;

/** What is done in a chat. */
export class ChatSessionHolder extends ChatSession {
  private readonly outbox = new Outbox({
    peerUid: this.peerUid,
    highestSeq: () => this.state.highestSeq,
    show: (message) => {
      const { outgoing } = this.state;
      const isNew = outgoing.every(({ id }) => id !== message.id);
      this.change({
        outgoing: isNew ? [...outgoing, message] : outgoing.map((one) => (one.id === message.id ? message : one)),
      });
    },
    sent: (message, { msg_id, seq, created_at }) => {
      this.change({ outgoing: this.state.outgoing.filter(({ id }) => id !== message.id) });
      this.appendSentMessage(msg_id, seq, created_at, message.kind, message.content);
    },
  });
  sendText = (text: string): Promise<Refusal> => this.outbox.sendText(text);
  sendImage = (path: string): Promise<Refusal> => this.outbox.sendImage(path);
  /** Once more, for a message that failed. */
  resend = (message: OutgoingMessage): Promise<Refusal> => this.outbox.send(message);

  appendSentMessage = (
    msg_id: string,
    seq: number,
    created_at: string,
    kind: number,
    content: ImMessage['content'],
  ): void => {
    const { convId, myUid, myAvatar, messages } = this.state;
    const from_uid = ImService.client?.sessionUid ?? myUid;
    const sender = new ImPeer({ avatar: myAvatar });
    const sent = new ImMessage({ msg_id, conv_id: convId, seq, from_uid, kind, content, created_at, sender });
    const merged = mergeMessagesBySeq(messages, [sent]);
    this.change({ messages: merged, oldestSeq: merged[0]?.seq ?? null });
    this.trackHighestSeq(merged);
    // The first message of a chat begins the conversation.
    if (convId === '') void this.locateConversation();
  };

  /** Begins the chat about a job, or goes on with it; the peer sees a greeting. */
  startGreeting = async (jobId: number): Promise<Refusal> => {
    if (this.state.busy) return '正在发起沟通，请稍候';
    return this.whileBusy('发起沟通失败，请重试', async () => {
      const peer = this.peerUserNumber();
      const isEmployer = isEmployerUser();
      const { data } = await (isEmployer ? EmployerChatApi : CandidateChatApi).startGreeting(peer, jobId);
      if (!this.alive) return;
      AnalyticsTracker.track(data?.is_new ? (isEmployer ? 'b2chat' : 'c2chat') : 'goon_chat', {
        [isEmployer ? 'doctor_user_id' : 'company_user_id']: peer,
        job_id: jobId,
      });
      if (data?.conv_id) this.change({ convId: data.conv_id });
      void this.loadChatDetail();
      await this.refreshAfterAction();
      // Whom one has never talked to is known by name from now on.
      if (this.state.peerName === '') void this.locateConversation();
      ImService.scheduleUnreadRecount();
      EventBus.fire(new GreetStartedEvent(this.peerUid, jobId));
    });
  };

  switchChatJob = (jobId: number): Promise<Refusal> =>
    this.whileBusy('切换职位失败，请重试', async () => {
      await EmployerChatApi.switchChatJob(this.peerUserNumber(), jobId);
      void this.loadChatDetail();
      await this.refreshAfterAction();
      ImService.scheduleUnreadRecount();
    });

  sendCastingInvite = (jobId: number): Promise<Refusal> =>
    this.whileBusy('邀投发送失败，请重试', async () => {
      await EmployerChatApi.sendCastingInvite(this.peerUserNumber(), jobId);
      await this.refreshAfterAction();
    });

  requestResume = async (): Promise<Refusal> => {
    const { jobId } = this.state;
    if (jobId < 1) return '请先选择沟通职位';
    return this.whileBusy('请求发送失败，请重试', async () => {
      await EmployerChatApi.requestResume(this.peerUserNumber(), jobId);
      await this.refreshAfterAction();
    });
  };

  sendAttachmentResume = async (attachmentId: number): Promise<Refusal> => {
    const { jobId } = this.state;
    if (jobId < 1) return '请先选择沟通职位';
    return attempt('发送失败，请重试', async () => {
      await CandidateChatApi.sendAttachmentResume(this.peerUserNumber(), attachmentId, jobId);
      await this.refreshAfterAction();
    });
  };

  respondResumeRequest = (msgId: string): Promise<Refusal> =>
    attempt('操作失败，请重试', async () => {
      await CandidateChatApi.respondResumeRequest(msgId, false);
      this.setMessageState(msgId, 2);
    });

  agreeResumeRequest = (msgId: string, attachmentId: number): Promise<Refusal> =>
    attempt('发送失败，请重试', async () => {
      await CandidateChatApi.respondResumeRequest(msgId, true, attachmentId);
      this.setMessageState(msgId, 1);
      await this.refreshAfterAction();
    });

  respondCastingInvite = (msgId: string, agree: boolean): Promise<Refusal> =>
    attempt('操作失败，请重试', async () => {
      await CandidateChatApi.respondCastingInvite(msgId, agree);
      this.setMessageState(msgId, agree ? 1 : 2);
    });

  respondInterview = async (msgId: string, interviewId: number, agree: boolean): Promise<Refusal> => {
    if (interviewId <= 0) return '面试信息缺失，请刷新后重试';
    return attempt('操作失败，请重试', async () => {
      await (agree ? CandidateChatApi.agreeInterview : CandidateChatApi.refuseInterview)(interviewId);
      this.setMessageState(msgId, agree ? 1 : 2);
      EventBus.fire(new InterviewsChangedEvent());
    });
  };

  recallMessage = async (msgId: string): Promise<Refusal> => {
    const client = ImService.openClient();
    if (!client) return null;
    try {
      await client.recall(msgId);
    } catch (failure) {
      if (!(failure instanceof ImFailure)) return '撤回失败，请重试';
      return recallRefusals[failure.code] ?? failure.message;
    }
    this.markRecalled(msgId);
    ImService.scheduleUnreadRecount();
    return null;
  };

  /** The service adds cards of its own to the chat. */
  refreshAfterAction = async (): Promise<void> => {
    if (this.state.convId === '') return;
    await this.loadLatestMessages();
    this.markRead();
  };

  private async whileBusy(otherwise: string, run: () => Promise<void>): Promise<Refusal> {
    this.change({ busy: true });
    const refusal = await attempt(otherwise, run);
    this.change({ busy: false });
    return refusal;
  }
}

const recallRefusals: Record<number, string> = {
  4091: '发送超过 2 分钟的消息无法撤回',
  4092: '消息不存在或无权限撤回',
};

async function attempt(otherwise: string, run: () => Promise<void>): Promise<Refusal> {
  try {
    await run();
    return null;
  } catch (failure) {
    return failure instanceof ImFailure ? failure.message : otherwise;
  }
}

/** The chat with one peer, by the messaging account. */
export const chatSessionProvider = family((peerUid: string) =>
  keptHolder((ref) => new ChatSessionHolder(ref, peerUid)),
);
