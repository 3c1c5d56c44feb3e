import { candidateImUid, employerImUid } from '../../src/records/imAccounts.ts';
import type { Db } from '../http/db.ts';
import { type Fields, refuse } from '../http/endpoints.ts';
import { type Chat, chats, otherSide, postMessage, shownMessage, tell } from './data.ts';

/** Says it in somebody's name, so that this person is told of it too. */
export function postCard(db: Db, from: string, to: string, action: string, payload: Fields) {
  const { chat, message } = postMessage(db, { from, to, kind: 9, content: { action, payload } });
  tell(db, from, 'msg.notify', shownMessage(db, chat, message));
  return message;
}

/** Tells both sides what became of a card's request. */
export function settleCard(db: Db, chat: Chat, msgId: string, actor: string, agreed: boolean) {
  const message = chat.messages.find(({ msg_id }) => msg_id === msgId);
  if (!message || message.from_uid === actor) throw refuse(4004, '消息不存在');
  if (message.state?.status) throw refuse(400, '您已处理过该请求');
  message.state = { status: agreed ? 1 : 2, actor, ts: new Date().toISOString() };
  for (const uid of chat.members) {
    tell(db, uid, 'msg.state', { conv_id: chat.conv_id, msg_id: msgId, state: message.state });
  }
  return message.content.payload;
}

/** The card in the chat follows an interview that the candidate accepted or refused, wherever that was. */
export function answerInterviewCard(db: Db, userId: number, interviewId: unknown, agreed: boolean): boolean {
  const me = candidateImUid(userId);
  for (const chat of chats(db).filter(({ members }) => members.includes(me))) {
    const card = chat.messages.findLast(({ content }) => content.payload?.interview_id === interviewId);
    if (!card) continue;
    const { job_id } = settleCard(db, chat, card.msg_id, me, agreed);
    postCard(db, me, otherSide(chat, me), 'interview.invite.result', {
      ...{ ref_msg_id: card.msg_id, result: agreed ? 'accepted' : 'rejected', interview_id: interviewId, job_id },
    });
    return true;
  }
  return false;
}

/** Nobody can answer the card of an invitation any more that its recruiter called off or changed. */
export function withdrawInterviewCard(db: Db, userId: number, interviewId: number): void {
  const me = employerImUid(userId);
  for (const chat of chats(db).filter(({ members }) => members.includes(me))) {
    for (const message of chat.messages) {
      if (message.content.payload?.interview_id !== interviewId || message.state || message.from_uid !== me) continue;
      message.state = { status: 3, actor: me, ts: new Date().toISOString() };
      const { msg_id, state } = message;
      for (const uid of chat.members) tell(db, uid, 'msg.state', { conv_id: chat.conv_id, msg_id, state });
    }
  }
}
