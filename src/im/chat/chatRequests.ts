import { AnalyticsTracker } from '../../net/AnalyticsTracker.ts';
import { answeredOrDone, isEmployerUser } from '../../net/index.ts';
import { GreetStartedEvent, InterviewsChangedEvent } from '../../state/events.ts';
import { EventBus } from '../../state/index.ts';
import { CastingApi } from '../../subjects/applications/CastingApi.ts';
import { CandidateChatApi } from '../../subjects/chats/CandidateChatApi.ts';
import { EmployerChatApi } from '../../subjects/chats/EmployerChatApi.ts';
import { customMessage } from '../cards/CustomMessage.ts';
import { ImFailure } from '../ImFailure.ts';
import { ImService } from '../ImService.ts';
import type { ChatSessionHolder } from './ChatSessionHolder.ts';

const recallRefusals: Record<number, string> = {
  4091: '发送超过 2 分钟的消息无法撤回',
  4092: '消息不存在或无权限撤回',
};

/** What one side of a chat asks the service for. The service answers with cards of its own in the chat. */
export function chatRequests(chat: ChatSessionHolder) {
  const { history } = chat;
  const peer = chat.peerUserNumber();

  const refreshAfterAction = async () => {
    await history.loadLatestMessages();
    chat.markRead();
  };

  const whileBusy = async (run: () => Promise<void>) => {
    chat.change({ busy: true });
    await run().finally(() => chat.change({ busy: false }));
  };

  /** When no answer came, the service says whether the chat is about this job all the same. */
  const settleJob = <T>(request: Promise<T>, jobId: number) =>
    answeredOrDone(request, async () => {
      await chat.fetchChatDetail();
      if (chat.state.convId === '') await chat.locateConversation();
      return chat.state.convId !== '' && chat.state.jobId === jobId;
    });
  /** When no answer came, the messages tell whether it was done all the same. */
  const settle = <T>(request: Promise<T>, isDone: () => boolean) =>
    answeredOrDone(request, async () => {
      await history.loadLatestMessages();
      return isDone();
    });
  const isAnswered = (msgId: string, status: number) => () =>
    chat.state.messages.some((one) => one.msg_id === msgId && one.state?.status === status);
  /** A card of mine that isn't there yet. */
  const newCard = (type: string) => {
    const { highestSeq, myUid } = chat.state;
    return () =>
      chat.state.messages.some(
        (one) => one.seq > highestSeq && one.from_uid === myUid && customMessage(one)?.type === type,
      );
  };

  return {
    refreshAfterAction,

    /** Begins the chat about a job, or goes on with it; the peer sees a greeting. */
    startGreeting: (jobId: number) =>
      whileBusy(async () => {
        const isEmployer = isEmployerUser();
        const greeting = (isEmployer ? EmployerChatApi : CandidateChatApi).startGreeting(peer, jobId);
        const data = (await settleJob(greeting, jobId))?.data;
        if (!chat.alive) return;
        AnalyticsTracker.track(data?.is_new ? (isEmployer ? 'b2chat' : 'c2chat') : 'goon_chat', {
          [isEmployer ? 'doctor_user_id' : 'company_user_id']: peer,
          job_id: jobId,
        });
        if (data?.conv_id) chat.change({ convId: data.conv_id });
        void chat.loadChatDetail();
        await refreshAfterAction();
        // Whom one has never talked to is known by name from now on.
        if (chat.state.convId === '' || chat.state.peerName === '') void chat.locateConversation();
        ImService.scheduleUnreadRecount();
        EventBus.fire(new GreetStartedEvent(chat.peerUid, jobId));
      }),

    switchChatJob: (jobId: number) =>
      whileBusy(async () => {
        await settleJob(EmployerChatApi.switchChatJob(peer, jobId), jobId);
        void chat.loadChatDetail();
        await refreshAfterAction();
      }),

    sendCastingInvite: (jobId: number) =>
      whileBusy(async () => {
        await settle(EmployerChatApi.sendCastingInvite(peer, jobId), newCard('casting.invite'));
        await refreshAfterAction();
      }),

    requestResume: () =>
      whileBusy(async () => {
        await settle(EmployerChatApi.requestResume(peer, chat.state.jobId), newCard('resume.request'));
        await refreshAfterAction();
      }),

    async sendAttachmentResume(attachmentId: number) {
      const sending = CandidateChatApi.sendAttachmentResume(peer, attachmentId, chat.state.jobId);
      await settle(sending, newCard('resume.send'));
      await refreshAfterAction();
    },

    async respondResumeRequest(msgId: string) {
      await settle(CandidateChatApi.respondResumeRequest(msgId, false), isAnswered(msgId, 2));
      history.setMessageState(msgId, 2);
    },

    async agreeResumeRequest(msgId: string, attachmentId: number) {
      await settle(CandidateChatApi.respondResumeRequest(msgId, true, attachmentId), isAnswered(msgId, 1));
      history.setMessageState(msgId, 1);
      await refreshAfterAction();
    },

    /** An application that is there already, from another page or an earlier try, is what the invitation asks for. */
    async apply(jobId: number) {
      try {
        await CastingApi.apply(jobId, null);
      } catch (failure) {
        if (!(await CastingApi.process(jobId)).data) throw failure;
      }
    },

    async respondCastingInvite(msgId: string, agree: boolean) {
      const status = agree ? 1 : 2;
      await settle(CandidateChatApi.respondCastingInvite(msgId, agree), isAnswered(msgId, status));
      history.setMessageState(msgId, status);
    },

    async respondInterview(msgId: string, interviewId: number, agree: boolean) {
      const status = agree ? 1 : 2;
      const answer = agree ? CandidateChatApi.agreeInterview : CandidateChatApi.refuseInterview;
      await settle(answer(interviewId), isAnswered(msgId, status));
      history.setMessageState(msgId, status);
      EventBus.fire(new InterviewsChangedEvent());
    },

    async recallMessage(msgId: string) {
      await ImService.requireClient()
        .recall(msgId)
        .catch((failure) => {
          const refusal = failure instanceof ImFailure && recallRefusals[failure.code];
          throw refusal ? new ImFailure(failure.code, refusal) : failure;
        });
      history.markRecalled(msgId);
      ImService.scheduleUnreadRecount();
    },
  };
}
