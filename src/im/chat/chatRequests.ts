/*
 * Builds the requests that either side of a chat can make, all bound to one ChatSessionHolder and
 * its peer. Changes to what the chat shows go through chat.changeState, which takes the service
 * call together with the matching change to the state. Greetings, job switches, cards and answers
 * then end in chat.refreshIfActive to fetch what the service has added. Cards of one's own also
 * pass through a saver for each subject, so a repeated try is matched against the cards already in
 * the chat.
 */
import { AnalyticsTracker, AskerGoneError, entrySaver, isEmployerUser } from '../../net/index.ts';
import { GreetStartedEvent, InterviewsChangedEvent } from '../../state/events.ts';
import { EventBus } from '../../state/index.ts';
import { CastingApi } from '../../subjects/applications/CastingApi.ts';
import { CandidateChatApi } from '../../subjects/chats/CandidateChatApi.ts';
import { EmployerChatApi } from '../../subjects/chats/EmployerChatApi.ts';
import { customMessage } from '../cards/CustomMessage.ts';
import { ImFailure } from '../ImFailure.ts';
import { ImService } from '../ImService.ts';
import type { ChatSessionHolder } from './ChatSessionHolder.ts';
import type { TalkedAbout } from './ChatSessionState.ts';

/**
 * Keyed by the code of an ImFailure. recallMessage passes on a failure with any other code as it
 * came.
 */
const recallRefusals: Record<number, string> = {
  4091: '发送超过 2 分钟的消息无法撤回',
  4092: '消息不存在或无权限撤回',
};

/** What one side of a chat asks the service for. The service answers with cards of its own in the chat. */
export function chatRequests(chat: ChatSessionHolder) {
  // Read once, when the requests are built, so all of them go to the same peer.
  const peer = chat.peerUserNumber();

  // The refresh counts as busy time too, and is skipped when run fails. The failure still reaches
  // the caller, after busy has been taken back.
  const whileBusy = async (run: () => Promise<unknown>) => {
    chat.publish({ busy: true });
    try {
      await run();
      await chat.refreshIfActive();
    } finally {
      chat.publish({ busy: false });
    }
  };

  /** A card of mine goes out once for each thing that it is about, also when its answer gets lost. */
  const cardSender = (type: string, send: (about: number) => Promise<unknown>) => {
    // One saver for each subject, kept as long as these requests are. Inviting twice for job 7
    // uses the same saver, while job 8 gets its own.
    const savers = new Map<number, (about: number) => Promise<unknown>>();
    // Gives the ids of my cards of this type, whatever job or attachment they are about. Cards
    // that the peer sent don't count.
    const alike = async (_: number, isSent: boolean) => {
      const { messages, myUid } = await chat.known(isSent);
      const cards = messages.filter((one) => one.from_uid === myUid && customMessage(one)?.type === type);
      return cards.map(({ msg_id: id }) => ({ id }));
    };
    return (about: number) => {
      const save = savers.get(about) ?? entrySaver({ save: send, alike });
      savers.set(about, save);
      return save(about);
    };
  };
  const sendInvite = cardSender('casting.invite', (jobId) => EmployerChatApi.sendCastingInvite(peer, jobId));
  const sendRequest = cardSender('resume.request', (jobId) => EmployerChatApi.requestResume(peer, jobId));
  // The saver goes by attachment, but the job is read only when the request goes out, so it is the
  // one the chat is about at that moment.
  const sendResume = cardSender('resume.send', (attachmentId) =>
    CandidateChatApi.sendAttachmentResume(peer, attachmentId, chat.state.jobId),
  );

  /** To what the peer has asked for. */
  const answer = async (msgId: string, agree: boolean, send: () => Promise<unknown>) => {
    // The card's state becomes 1 for a yes and 2 for a no.
    await chat.changeState(send, (state) => state.setMessageState(msgId, agree ? 1 : 2));
    await chat.refreshIfActive();
  };

  return {
    /** Begins the chat about a job, or goes on with it; the peer sees a greeting. */
    startGreeting: (jobId: number) =>
      whileBusy(async () => {
        // Read before the first wait, so the API that is called and the event that is tracked
        // belong to the same role.
        const isEmployer = isEmployerUser();
        // The catch relies on about returning the very same state object when nothing changes.
        // After a failure that is let go this way, greeting is undefined.
        const greeting = await chat
          .changeState(
            () => (isEmployer ? EmployerChatApi : CandidateChatApi).startGreeting(peer, jobId),
            (state, answered) => state.about({ id: jobId }, answered?.data?.conv_id),
          )
          .catch((failure) => {
            // Whoever talks about this job already can go on.
            if (chat.state.about({ id: jobId }) !== chat.state) throw failure;
          });
        // The chat may have been closed during the request. Then nothing is tracked, recounted or
        // announced.
        if (!chat.alive) return;
        // Only an answer with is_new counts as a new chat, named by role. Everything else, a
        // forgiven failure included, is tracked as goon_chat.
        AnalyticsTracker.track(greeting?.data?.is_new ? (isEmployer ? 'b2chat' : 'c2chat') : 'goon_chat', {
          [isEmployer ? 'doctor_user_id' : 'company_user_id']: peer,
          job_id: jobId,
        });
        ImService.scheduleUnreadRecount();
        EventBus.fire(new GreetStartedEvent(chat.peerUid, jobId));
      }),

    switchChatJob: (job: TalkedAbout) =>
      whileBusy(() =>
        chat.changeState(
          () => EmployerChatApi.switchChatJob(peer, job.id ?? 0),
          (state) => state.about(job),
        ),
      ),

    sendCastingInvite: (jobId: number) => whileBusy(() => sendInvite(jobId)),
    // Takes no job of its own: the request is about the job that the chat has when this is called.
    requestResume: () => whileBusy(() => sendRequest(chat.state.jobId)),

    // Leaves the busy flag alone, unlike the two requests above, but refreshes in the same way.
    async sendAttachmentResume(attachmentId: number) {
      await sendResume(attachmentId);
      await chat.refreshIfActive();
    },

    respondResumeRequest: (msgId: string) =>
      answer(msgId, false, () => CandidateChatApi.respondResumeRequest(msgId, false)),

    agreeResumeRequest: (msgId: string, attachmentId: number) =>
      answer(msgId, true, () => CandidateChatApi.respondResumeRequest(msgId, true, attachmentId)),

    /** An application that is there already, from another page or an earlier try, is what the invitation asks for. */
    async apply(jobId: number) {
      try {
        await CastingApi.apply(jobId, null);
      } catch (failure) {
        // The process of the job is looked up only after a failure, and data there turns the
        // failure into success. An AskerGoneError goes out without that lookup. If the lookup
        // fails itself, its error replaces the first one.
        if (failure instanceof AskerGoneError || !(await CastingApi.process(jobId)).data) throw failure;
      }
    },

    respondCastingInvite: (msgId: string, agree: boolean) =>
      answer(msgId, agree, () => CandidateChatApi.respondCastingInvite(msgId, agree)),

    respondInterview: (msgId: string, interviewId: number, agree: boolean) =>
      answer(msgId, agree, () =>
        (agree ? CandidateChatApi.agreeInterview : CandidateChatApi.refuseInterview)(interviewId),
      )
        // Also after a refusal: then the other side was quicker.
        .finally(() => EventBus.fire(new InterviewsChangedEvent())),

    async recallMessage(msgId: string) {
      const recall = () =>
        ImService.requireClient()
          .recall(msgId)
          .catch((failure) => {
            // Code 4091 comes out as a new ImFailure with the same code and the text about two
            // minutes, so callers can still tell failures apart by code.
            const refusal = failure instanceof ImFailure && recallRefusals[failure.code];
            throw refusal ? new ImFailure(failure.code, refusal) : failure;
          });
      await chat.changeState(recall, (state) => state.markRecalled(msgId));
      ImService.scheduleUnreadRecount();
    },
  };
}
