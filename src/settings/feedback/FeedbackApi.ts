/*
 * Describes a feedback entry and posts a new one, reading the reply as an envelope around such an
 * entry. The unsent draft of the form is kept in the same record type.
 */
import { api } from '../../net/index.ts';
import { int, record, text } from '../../records/index.ts';
import { envelope } from '../../records/replies.ts';

export class FeedbackRecord extends record('FeedbackRecord', {
  id: int,
  user_id: int,
  type: int,
  content: text,
  device: text,
  contact: text,
  email: text,
  origin: text,
  pic: text,
  remark: text,
  create_time: text,
}) {}
class FeedbackCreateResponse extends envelope('FeedbackCreateResponse', FeedbackRecord) {}

export const FeedbackApi = {
  create: (body: object) => api.post('/v3/app/feedback/create', body, FeedbackCreateResponse),
};
