import {
  asIntOr,
  asJsonMap,
  type Field,
  jsonInt,
  lenientList,
  lenientRecord,
  lenientText,
  record,
} from '../../records/index.ts';
import { envelope } from '../../records/replies.ts';

export const onlyTrue: Field<boolean> = { read: (json) => json === true, absent: false };
/** What isn't said to be open is locked. */
export const unlessFalse: Field<boolean> = { read: (json) => json !== false, absent: true };

/** How many have applied to a job. */
export class JobCastingStats extends record('JobCastingStats', {
  total: jsonInt.or(0),
  readed: jsonInt.or(0),
  passed: jsonInt.or(0),
  quantity: jsonInt.or(0),
  low_volume: onlyTrue,
  competition_label: lenientText,
  hint: lenientText,
}) {}

/** How fast an employer goes through resumes. */
export class EmployerPaceStats extends record('EmployerPaceStats', {
  locked: unlessFalse,
  available: onlyTrue,
  avg_days: jsonInt.or(0),
  pct_7d: jsonInt.or(0),
  pct_30d: jsonInt.or(0),
  sample_size: jsonInt.or(0),
  label: lenientText,
}) {}

export class JobDeliveryInsight extends record('JobDeliveryInsight', {
  job_id: jsonInt.or(0),
  window_days: jsonInt.or(90),
  is_member: onlyTrue,
  casting: lenientRecord(JobCastingStats).or(new JobCastingStats()),
  pace: lenientRecord(EmployerPaceStats).or(new EmployerPaceStats()),
  /** Of this job alone, in fen; 0 when only members can see it. */
  single_price: jsonInt.or(0),
  single_validity_days: jsonInt.or(0),
}) {}

export class JobDeliveryInsightResponse extends envelope('JobDeliveryInsightResponse', JobDeliveryInsight) {}

/** How many people stand in each group; a count that can't be read is 0. */
const counts: Field<Readonly<Record<string, number>>> = {
  read: (json) =>
    Object.fromEntries(Object.entries(asJsonMap(json) ?? {}).map(([group, count]) => [group, asIntOr(count)])),
  absent: {},
};

class PeerDistributions extends record('PeerDistributions', {
  education: counts,
  experience: counts,
  salary: counts,
  certificate: counts,
}) {}

/** Who else applies for such jobs in the same city. */
export class JobPeers extends record('JobPeers', {
  job_id: jsonInt.or(0),
  window_days: jsonInt.or(90),
  is_member: onlyTrue,
  /** Members see the groups, everybody how many there are. */
  locked: unlessFalse,
  available: onlyTrue,
  sample_size: jsonInt.or(0),
  /** Of them, those who went on to the next stage. */
  processed: jsonInt.or(0),
  peers: lenientRecord(PeerDistributions).or(new PeerDistributions()),
}) {}
export class JobPeersResponse extends envelope('JobPeersResponse', lenientRecord(JobPeers)) {}

export class AlternativeJob extends record('AlternativeJob', {
  job_id: jsonInt.or(0),
  title: lenientText,
  company_id: jsonInt.or(0),
  company_title: lenientText,
  quantity: jsonInt.or(0),
  casting_total: jsonInt.or(0),
  same_company: onlyTrue,
}) {}

/** Similar jobs for which fewer people apply. */
export class JobAlternatives extends record('JobAlternatives', {
  list: lenientList(AlternativeJob),
  job_id: jsonInt.or(0),
  is_member: onlyTrue,
  locked: unlessFalse,
  available: onlyTrue,
}) {}
export class JobAlternativesResponse extends envelope('JobAlternativesResponse', lenientRecord(JobAlternatives)) {}
