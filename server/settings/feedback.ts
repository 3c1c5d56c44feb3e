import { table } from '../http/db.ts';
import { type Endpoints, refuse } from '../http/endpoints.ts';

const received = table((): { id: number; user_id: number; content: string }[] => []);

export const feedback: Endpoints = {
  'POST /v3/app/feedback/create': ({ db, user, body }) => {
    const { type, content, device, contact, email, origin } = body;
    if (![1, 2, 3].includes(type)) throw refuse(400, '请选择反馈类型');
    if (!content) throw refuse(400, '请填写反馈内容');
    const entry = { id: 7001 + received(db).length, user_id: user.id, type, content, device, contact, email, origin };
    received(db).push(entry);
    return entry;
  },
};
