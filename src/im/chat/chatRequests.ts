import { AnalyticsTracker } from '../../net/AnalyticsTracker.ts';
import { isEmployerUser } from '../../net/index.ts';
import { GreetStartedEvent, InterviewsChangedEvent } from '../../state/events.ts';
import { EventBus } from '../../state/index.ts';
import { CastingApi } from '../../subjects/applications/CastingApi.ts';
import { CandidateChatApi } from '../../subjects/chats/CandidateChatApi.ts';
import { EmployerChatApi } from '../../subjects/chats/EmployerChatApi.ts';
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

  return {
    refreshAfterAction,

    /** Begins the chat about a job, or goes on with it; the peer sees a greeting. */
    startGreeting: (jobId: number) =>
      whileBusy(async () => {
        const isEmployer = isEmployerUser();
        const { data } = await (isEmployer ? EmployerChatApi : CandidateChatApi).startGreeting(peer, jobId);
        if (!chat.alive) return;
        AnalyticsTracker.track(data?.is_new ? (isEmployer ? 'b2chat' : 'c2chat') : 'goon_chat', {
          [isEmployer ? 'doctor_user_id' : 'company_user_id']: peer,
          job_id: jobId,
        });
        if (data?.conv_id) chat.change({ convId: data.conv_id });
        void chat.loadChatDetail();
        await refreshAfterAction();
        // Whom one has never talked to is known by name from now on.
        if (chat.state.peerName === '') void chat.locateConversation();
        ImService.scheduleUnreadRecount();
        EventBus.fire(new GreetStartedEvent(chat.peerUid, jobId));
      }),

    switchChatJob: (jobId: number) =>
      whileBusy(async () => {
        await EmployerChatApi.switchChatJob(peer, jobId);
        void chat.loadChatDetail();
        await refreshAfterAction();
      }),

    sendCastingInvite: (jobId: number) =>
      whileBusy(async () => {
        await EmployerChatApi.sendCastingInvite(peer, jobId);
        await refreshAfterAction();
      }),

    requestResume: () =>
      whileBusy(async () => {
        await EmployerChatApi.requestResume(peer, chat.state.jobId);
        await refreshAfterAction();
      }),

    async sendAttachmentResume(attachmentId: number) {
      await CandidateChatApi.sendAttachmentResume(peer, attachmentId, chat.state.jobId);
      await refreshAfterAction();
    },

    async respondResumeRequest(msgId: string) {
      await CandidateChatApi.respondResumeRequest(msgId, false);
      history.setMessageState(msgId, 2);
    },

    async agreeResumeRequest(msgId: string, attachmentId: number) {
      await CandidateChatApi.respondResumeRequest(msgId, true, attachmentId);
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
      await CandidateChatApi.respondCastingInvite(msgId, agree);
      history.setMessageState(msgId, agree ? 1 : 2);
    },

    async respondInterview(msgId: string, interviewId: number, agree: boolean) {
      await (agree ? CandidateChatApi.agreeInterview : CandidateChatApi.refuseInterview)(interviewId);
      history.setMessageState(msgId, agree ? 1 : 2);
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
