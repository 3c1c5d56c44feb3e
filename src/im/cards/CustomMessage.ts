/*
 * Reads card messages of two wire shapes into one type and payload, and answers questions about
 * them. A filled action marks today's shape, whose payload is picked by payloadKeys; otherwise the
 * older type name is translated and its extraData mapped. The functions for texts, jobs, state and
 * notices build on that result, so they needn't know which shape came. Nothing is stored: each
 * call of customMessage parses the message again.
 */
import { asJsonMap, asStringOrEmpty, type JsonMap } from '../../records/index.ts';
import { ChatJobCard } from '../../subjects/chats/records.ts';
import { timeTextToMillis } from '../chatTime.ts';
import { type ImMessage, MessageKind } from '../records.ts';

/** What a card says, in one shape for the messages of today and those of older apps. */
export interface CustomMessage {
  /**
   * An action is taken over as it came, even one that no table knows; an older name is translated,
   * or becomes 'legacy.unknown'.
   */
  type: string;
  /**
   * The keys are unified but the values are still raw, so read them through textOf.
   */
  payload: JsonMap;
}

/**
 * Maps a key of the card to its wire names, in order of preference.
 */
type Keys = Record<string, readonly string[]>;

/** For each type the card's keys, each with the keys on the wire that may carry it; the first that is there counts. */
const payloadKeys: Record<string, Keys> = {
  'greet.default': { greetId: ['greet_id'], jobId: ['job_id'], resumeId: ['resume_id'], text: ['text'] },
  'resume.request': { jobId: ['job_id'] },
  'resume.request.result': { refMsgId: ['ref_msg_id'], result: ['result'], jobId: ['job_id'] },
  'casting.invite.result': {
    refMsgId: ['ref_msg_id'],
    result: ['result'],
    jobId: ['job_id'],
    jobTitle: ['job_title'],
  },
  'interview.invite.result': {
    refMsgId: ['ref_msg_id'],
    result: ['result'],
    interviewId: ['interview_id'],
    jobId: ['job_id'],
  },
  'resume.send': {
    resumeId: ['resume_id'],
    resumeName: ['file_origin_name', 'resume_name'],
    jobId: ['job_id'],
    url: ['url'],
  },
  'interview.invite': {
    interviewId: ['interview_id'],
    jobId: ['job_id'],
    jobTitle: ['job_title'],
    time: ['time'],
    mode: ['mode'],
    address: ['address'],
    note: ['note'],
  },
  'job.share': { jobId: ['job_id'], jobTitle: ['job_title'] },
  'job.change': { jobId: ['job_id'], jobTitle: ['job_title'] },
  'casting.invite': { jobId: ['job_id'], jobTitle: ['job_title'] },
};

/**
 * Names of the older shape come first, today's second. 'greet.default' and 'legacy.response' have
 * no entry because mapLegacyPayload builds their payloads itself.
 */
const legacyKeys: Record<string, Keys> = {
  'resume.request': { jobId: ['jobId', 'job_id'] },
  'resume.send': { resumeId: ['resumeId', 'resume_id'], resumeName: ['resumeName'], jobId: ['jobId', 'job_id'] },
  'interview.invite': {
    interviewId: ['inviteId', 'interview_id'],
    jobId: ['jobId', 'job_id'],
    jobTitle: ['jobName', 'job_title'],
    time: ['date', 'time'],
    mode: ['mode'],
    address: ['address'],
    note: ['note'],
  },
  'job.change': { jobId: ['jobId', 'job_id'], jobTitle: ['jobName', 'job_title'] },
  'casting.invite': { jobId: ['jobId', 'job_id'], jobTitle: ['jobName', 'job_title'] },
  'legacy.text': { text: ['content', 'message'] },
};

/**
 * Several older names may share one type. Those that become 'legacy.response' are told apart
 * afterwards by the older name, so each of them needs its pair of texts in legacyResponses.
 */
const legacyCustomTypes: Record<string, string> = {
  'CustomMessageType.startCommunication': 'greet.default',
  'CustomMessageType.startChat': 'greet.default',
  'CustomMessageType.sendInvite': 'interview.invite',
  'CustomMessageType.requestAttachmentResume': 'resume.request',
  'CustomMessageType.sendResume': 'resume.send',
  'CustomMessageType.changeJob': 'job.change',
  'CustomMessageType.sendCasting': 'casting.invite',
  'CustomMessageType.inviteResponse': 'legacy.response',
  'CustomMessageType.sendResumeRequestResponse': 'legacy.response',
  'CustomMessageType.responseRequestAttachmentResume': 'legacy.response',
  'CustomMessageType.responseSendCasting': 'legacy.response',
  'CustomMessageType.quickMessage': 'legacy.text',
};

const legacyResponses: Record<string, [agreed: string, refused: string]> = {
  'CustomMessageType.inviteResponse': ['已同意该面试邀请', '已拒绝该面试邀请'],
  'CustomMessageType.sendResumeRequestResponse': ['对方同意接收附件简历', '对方拒绝接收附件简历'],
  'CustomMessageType.responseRequestAttachmentResume': ['已同意发送附件简历', '已拒绝发送附件简历'],
  'CustomMessageType.responseSendCasting': ['已投递该职位', '已拒绝投递该职位'],
};

/**
 * Empty text, 0 and false count as present, so they win over a later name in the list.
 */
const isPresent = (value: unknown) => value !== undefined && value !== null;

/**
 * Each key of the table appears in the result. For resumeName, a payload with only resume_name
 * skips the absent file_origin_name and takes the second name.
 */
const pick = (from: JsonMap, keys: Keys): JsonMap =>
  Object.fromEntries(
    Object.entries(keys).map(([key, names]) => [key, from[names.find((name) => isPresent(from[name])) ?? '']]),
  );

function normalizeCustomPayload(type: string, payload: JsonMap): JsonMap {
  const keys = payloadKeys[type];
  // An unknown type keeps its payload untouched, so that a text in it can still be shown in place
  // of a card.
  if (!keys) return payload;
  // A greeting may bring a whole job along; it stays nested under its wire keys, and
  // chatJobSummary reads both spellings later.
  return { ...pick(payload, keys), ...(type === 'greet.default' && { job: asJsonMap(payload.job) }) };
}

function mapLegacyPayload(type: string, extra: JsonMap, legacyType: string): JsonMap {
  if (type === 'legacy.response') {
    const [agreed, refused] = legacyResponses[legacyType] ?? [];
    // Only true or 1 means agreement; any other status, or none, reads as refusal.
    // 'CustomMessageType.responseSendCasting' without extraData thus gives '已拒绝投递该职位'.
    return { text: extra.status === true || extra.status === 1 ? agreed : refused };
  }
  if (type !== 'greet.default') return pick(extra, legacyKeys[type] ?? {});
  // In an older greeting the job's id lies inside the job and the résumé's id inside the résumé,
  // while the text is called message. A job that is missing becomes an empty map here, which
  // cardJobMap treats as no job.
  const job = asJsonMap(extra.job) ?? {};
  const resume = asJsonMap(extra.resume) ?? {};
  return { ...pick(job, { jobId: ['jobId', 'job_id'] }), resumeId: resume.id, text: extra.message, job, resume };
}

/** Null for a message that is no card, or that says nothing. */
export function customMessage({ kind, content }: ImMessage): CustomMessage | null {
  if (kind !== MessageKind.card || Object.keys(content).length === 0) return null;
  const { action, type: legacyType } = content;
  // A filled action decides alone; an empty one leaves the message to the older shape.
  if (typeof action === 'string' && action !== '') {
    // A payload that is no map, such as the text 'broken', is read as an empty one, so the card
    // still appears with blank values.
    return { type: action, payload: normalizeCustomPayload(action, asJsonMap(content.payload) ?? {}) };
  }
  // The own-key test keeps names that every object inherits, such as 'toString', from passing as a
  // type.
  const type =
    typeof legacyType === 'string' && Object.hasOwn(legacyCustomTypes, legacyType) && legacyCustomTypes[legacyType];
  if (!type) return { type: 'legacy.unknown', payload: {} };
  return { type, payload: mapLegacyPayload(type, asJsonMap(content.extraData) ?? {}, legacyType) };
}

/** A value of a card as it is shown, whatever the service sent. */
export const textOf = ({ payload }: CustomMessage, key: string): string => asStringOrEmpty(payload[key]);

/** The job that a chat is about from this message on; null for all that don't change it. */
export function jobNamedBy(message: ImMessage): ChatJobCard | null {
  const custom = customMessage(message);
  if (custom?.type !== 'job.change' && custom?.type !== 'greet.default') return null;
  // An id that is no number becomes NaN and then 0, and a job without a positive id is not
  // reported.
  const job_id = Number(textOf(custom, 'jobId')) || 0;
  // payloadKeys gives a greeting no jobTitle, so its title comes from the nested job; a job change
  // carries the title itself.
  const job_title = textOf(custom, 'jobTitle') || asStringOrEmpty(asJsonMap(custom.payload.job)?.job_title);
  return job_id > 0 ? new ChatJobCard({ job_id, job_title }) : null;
}

/**
 * These numbers are compared with the status in a message's state, so they must stay equal to what
 * the service sends.
 */
export const CardState = { waiting: 0, agreed: 1, rejected: 2, cancelled: 3, expired: 4 } as const;

const DAY = 86_400_000;
/**
 * A type without an entry never expires by age: an interview invitation of 400 days still waits.
 */
const lifetimes: Record<string, number> = {
  'resume.request': 30 * DAY,
  'resume.send': 30 * DAY,
  'casting.invite': 7 * DAY,
};

/** What became of a card's request; one that nobody answered expires. */
export function customMessageState({ state, created_at }: ImMessage, { type }: CustomMessage): number {
  // A settled status stands whatever the age. Only a missing state or a waiting one goes on to the
  // clock.
  if (state && state.status !== CardState.waiting) return state.status;
  const lifetime = lifetimes[type] ?? 0;
  const created = lifetime > 0 ? timeTextToMillis(created_at) : 0;
  // Without a usable time the card keeps waiting. A 'resume.request' of 29 days is under its 30
  // and waits; at 31 days it is expired. The age is measured with the device's clock.
  return created > 0 && Date.now() - created > lifetime ? CardState.expired : CardState.waiting;
}

/** The line in the middle that tells of an answer, as [mine, the peer's]; none for other messages. */
export function resultNoticeText(message: ImMessage, isMine: boolean): string | null {
  const custom = customMessage(message);
  const result = custom && textOf(custom, 'result');
  const own = (mine: string, theirs: string) => (isMine ? mine : theirs);
  // The defaults differ: for a résumé or casting only 'rejected' is a refusal, for an interview
  // only 'accepted' is a consent. An unexpected result therefore reads as answered in the first
  // two and as refused in the last.
  switch (custom?.type) {
    case 'resume.request.result':
      return result === 'rejected' ? own('已拒绝发送附件简历', '对方已拒绝发送附件简历') : '对方已响应附件简历请求';
    case 'casting.invite.result':
      return result === 'rejected'
        ? own('已拒绝投递该职位', '对方已拒绝投递该职位')
        : own('已接受邀约并投递该职位', '对方已接受邀约并投递该职位');
    case 'interview.invite.result':
      return result === 'accepted'
        ? own('已同意该面试邀请', '对方已同意面试邀请')
        : own('已拒绝该面试邀请', '对方已拒绝面试邀请');
    default:
      return null;
  }
}
