import { api } from '../../net/api.ts';
import { envelope } from '../../records/account.ts';
import { type Field, jsonInt, lenientRecord, lenientText, record } from '../../records/index.ts';
import { asyncValue, family } from '../../state/index.ts';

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

class JobDeliveryInsightResponse extends envelope('JobDeliveryInsightResponse', JobDeliveryInsight) {}

export const JobInsightApi = {
  fetchInsight: (jobId: number) => api.get(`/v1/candidate/jobs/${jobId}/insight`, null, JobDeliveryInsightResponse),
};

export const jobDeliveryInsightProvider = family((jobId: number) =>
  asyncValue(async () => (jobId > 0 ? (await JobInsightApi.fetchInsight(jobId)).data : null), { kept: false }),
);
