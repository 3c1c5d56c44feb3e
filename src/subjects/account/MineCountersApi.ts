import { api } from '../../net/index.ts';
import { int, record } from '../../records/index.ts';
import { envelope } from '../../records/replies.ts';

export const noticeCounts = {
  /** New announcements, and results made public. */
  gonggao: int,
  gongshi: int,
  /** New entries of the subscription. */
  subscribe: int,
  /** Employers that keep the resume, and those that looked at it. */
  collect_me: int,
  view_me: int,
};

export class MineCounters extends record('MineCounters', noticeCounts) {}
class MineCountersResponse extends envelope('MineCountersResponse', MineCounters) {}

export const MineCountersApi = {
  getNoticeCounts: (body: { gonggao_time: string; gongshi_time: string; subscribe_time: string }) =>
    api.post('/v3/push/doctor/notice/index', body, MineCountersResponse),
};
