import { api } from '../../net/api.ts';
import { envelope } from '../../records/account.ts';
import { int, lenientBool, lenientRecord, record, text } from '../../records/index.ts';
import { asyncValue } from '../../state/index.ts';

/** The candidate's membership, as far as the service knows of one. */
export class CandidateVipStatus extends record('CandidateVipStatus', {
  is_vip: lenientBool,
  /** In force now. */
  is_active: lenientBool,
  /** As the service writes it. */
  end_time: text,
  days_left: int.or(0),
}) {}
class CandidateVipStatusResponse extends envelope('CandidateVipStatusResponse', lenientRecord(CandidateVipStatus)) {}

export const fetchCandidateVipStatus = async (): Promise<CandidateVipStatus | null> =>
  (await api.get('/v1/candidate/vip/status', null, CandidateVipStatusResponse)).data;

/** Asked for once and shown in many places: invalidate it when the membership may have changed. */
export const candidateVipStatusProvider = asyncValue(fetchCandidateVipStatus);
