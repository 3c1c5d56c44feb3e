import { api } from '../../net/index.ts';
import { int, record, text } from '../../records/index.ts';

class StatusCodeEnvelope extends record('StatusCodeEnvelope', { status: int, data: int, msg: text }) {}

export const SubscriptionFeedApi = {
  checkNew: (request_time: string) =>
    api.post('/v3/gongzhao/subscription/feed/check_new', { request_time }, StatusCodeEnvelope),
};
