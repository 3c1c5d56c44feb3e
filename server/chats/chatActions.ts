import { candidateImUid, employerImUid } from '../../src/records/imAccounts.ts';
import { ONLINE } from '../../src/subjects/jobs/jobStatus.ts';
import type { Db } from '../http/db.ts';
import { type Call, type Endpoints, refuse } from '../http/endpoints.ts';
import { jobOf } from '../jobs/data.ts';
import { people } from '../people/data.ts';
import { attachmentsOf, resumeOf } from '../resumes/data.ts';
import { postCard, settleCard } from './cards.ts';
import { chatBetween, chats, findChat, otherSide, peerOf, visibleMessages } from './data.ts';
import { preparedTexts } from './preparedTexts.ts';
import { chatJob } from './seeds.ts';

/** Both sides of a chat as the one that asks sees them; the other is named by a user number. */
function sides({ user, params }: Pick<Call, 'user' | 'params'>, other: unknown) {
  const isEmployer = params.role === 'employer';
  const [mine, theirs] = isEmployer ? [employerImUid, candidateImUid] : [candidateImUid, employerImUid];
  return { isEmployer, me: mine(user.id), peer: theirs(Number(other)) };
}

function openJob(db: Db, id: unknown) {
  const job = jobOf(db, id);
  if (job?.status !== ONLINE) throw refuse(404, '职位不存在或已下线');
  return job;
}

const chatWith = (db: Db, uid: string, msgId: unknown) => {
  const chat = chats(db).find(
    ({ members, messages }) => members.includes(uid) && messages.some(({ msg_id }) => msg_id === msgId),
  );
  if (!chat) throw refuse(4004, '消息不存在');
  return chat;
};

function startGreeting(call: Call) {
  const { db, user, body } = call;
  const { isEmployer, me, peer } = sides(call, body.doctor_user_id ?? body.company_user_id);
  const job = openJob(db, body.job_id);
  if (!peerOf(db, peer)) throw refuse(404, '对方账号不存在');
  const chat = chatBetween(db, me, peer);
  const is_new = visibleMessages(chat, me).length === 0;
  const { setting } = preparedTexts(db, user.id, isEmployer);
  // Not the chosen one: as long as nobody has reviewed it, the settings name another.
  const text = setting.auto_greet === 1 ? setting.greet : '';
  if (is_new) {
    postCard(db, me, peer, 'greet.default', { job_id: job.id, text, job: chatJob(db, job) });
  } else if (chat.job_id !== job.id) {
    postCard(db, me, peer, 'job.change', { job_id: job.id, job_title: job.title });
  }
  chat.job_id = job.id;
  return { conv_id: chat.conv_id, is_new, greet_sent: is_new && text !== '' };
}

function resumeCard(db: Db, userId: number) {
  const person = people(db).find(({ id }) => id === userId);
  const peer = peerOf(db, candidateImUid(userId));
  const resume = resumeOf(db, { user_id: userId })?.resume;
  return {
    id: resume?.id ?? 0,
    user_id: userId,
    real_name: resume?.real_name ?? peer?.name ?? '',
    avatar: person?.avatar ?? peer?.avatar ?? '',
    education: resume?.education_label ?? '',
    service_year: resume?.service_year ?? '',
  };
}

function chatDetail(call: Call) {
  const { db, user, query } = call;
  const other = Number(query.doctor_user_id ?? query.company_user_id);
  const { isEmployer, me, peer } = sides(call, other);
  const job = jobOf(db, findChat(db, me, peer)?.job_id);
  return { job: job ? chatJob(db, job) : null, resume: resumeCard(db, isEmployer ? other : user.id), address: null };
}

function sendResume({ db, user }: Call, to: string, attachmentId: unknown, job_id: unknown) {
  const file = attachmentsOf(db, user).find(({ id }) => id === attachmentId);
  if (!file) throw refuse(400, '附件简历不存在');
  const { file_origin_name, file_type, file_size, file_path: url } = file;
  const resume = { resume_id: file.id, file_origin_name, file_type, file_size, url, job_id };
  return postCard(db, candidateImUid(user.id), to, 'resume.send', resume);
}

function respondResumeRequest(call: Call) {
  const { db, user, body } = call;
  const me = candidateImUid(user.id);
  const chat = chatWith(db, me, body.msg_id);
  if (body.agree && !attachmentsOf(db, user).some(({ id }) => id === body.attachment_id)) {
    throw refuse(400, '附件简历不存在');
  }
  const { job_id } = settleCard(db, chat, body.msg_id, me, body.agree);
  const peer = otherSide(chat, me);
  if (body.agree) sendResume(call, peer, body.attachment_id, job_id);
  else postCard(db, me, peer, 'resume.request.result', { ref_msg_id: body.msg_id, result: 'rejected', job_id });
  return true;
}

function respondCastingInvite({ db, user, body }: Call) {
  const me = candidateImUid(user.id);
  const chat = chatWith(db, me, body.msg_id);
  const { job_id, job_title } = settleCard(db, chat, body.msg_id, me, body.agree);
  const result = body.agree ? 'accepted' : 'rejected';
  postCard(db, me, otherSide(chat, me), 'casting.invite.result', {
    ...{ ref_msg_id: body.msg_id, result, job_id, job_title },
  });
  return true;
}

/** What a recruiter sends, about a job of the chat. */
const sendCard =
  (action: string) =>
  ({ db, user, body }: Call) => {
    const { id: job_id, title: job_title } = openJob(db, body.job_id);
    const peer = candidateImUid(Number(body.doctor_user_id ?? body.user_id));
    return { msg_id: postCard(db, employerImUid(user.id), peer, action, { job_id, job_title }).msg_id };
  };

export const chatActions: Endpoints = {
  'GET /v1/:role/im/chat/detail': chatDetail,
  'POST /v1/:role/im/greet/start': startGreeting,

  'GET /v1/:role/im/chat/job': (call) => {
    const { me, peer } = sides(call, call.query.doctor_user_id ?? call.query.company_user_id);
    const chat = findChat(call.db, me, peer);
    return chat ? { job_id: chat.job_id ?? 0, conv_id: chat.conv_id } : null;
  },
  'POST /v1/employer/im/chat/job': ({ db, user, body }) => {
    const chat = findChat(db, employerImUid(user.id), candidateImUid(Number(body.user_id)));
    if (!chat) throw refuse(4004, '会话不存在');
    const job = openJob(db, body.job_id);
    if (chat.job_id === job.id) return true;
    chat.job_id = job.id;
    const payload = { job_id: job.id, job_title: job.title };
    postCard(db, employerImUid(user.id), candidateImUid(Number(body.user_id)), 'job.change', payload);
    return true;
  },
  'GET /v1/employer/im/chat/casting/info': ({ db, user, query }) => ({
    address: '岚城仁和医院门诊楼三楼人事科',
    addressId: 4001,
    resumeId: resumeOf(db, { user_id: Number(query.doctor_user_id) })?.resume.id ?? 0,
    castingId: 0,
    jobId: Number(query.job_id),
    jobName: jobOf(db, query.job_id)?.title ?? '',
    contactName: user.display_name,
    contactTel: user.mobile,
  }),
  'POST /v1/employer/im/casting/invite': sendCard('casting.invite'),
  'POST /v1/employer/resume/im/request': sendCard('resume.request'),

  'POST /v1/candidate/resume/im/send': (call) => {
    const { company_user_id, attachment_id, job_id } = call.body;
    return { msg_id: sendResume(call, employerImUid(company_user_id), attachment_id, job_id).msg_id };
  },
  'POST /v1/candidate/resume/im/respond': respondResumeRequest,
  'POST /v1/candidate/im/casting/respond': respondCastingInvite,
};
