import { api } from '../net/index.ts';
import { envelope } from '../records/account.ts';
import {
  asIntOr,
  asJsonMap,
  type Field,
  jsonInt,
  lenientList,
  lenientRecord,
  lenientText,
  record,
} from '../records/index.ts';
import { asyncValue, family } from '../state/index.ts';
import { onlyTrue, unlessFalse } from '../subjects/jobs/jobInsight.ts';

/** How many people stand in each group; a count that can't be read is 0. */
const counts: Field<Readonly<Record<string, number>>> = {
  read: (json) =>
    Object.fromEntries(Object.entries(asJsonMap(json) ?? {}).map(([group, count]) => [group, asIntOr(count)])),
  absent: {},
};

export class PeerDistributions extends record('PeerDistributions', {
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
class JobPeersResponse extends envelope('JobPeersResponse', lenientRecord(JobPeers)) {}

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
class JobAlternativesResponse extends envelope('JobAlternativesResponse', lenientRecord(JobAlternatives)) {}

export const JobPeersApi = {
  peers: (jobId: number) => api.get(`/v1/candidate/jobs/${jobId}/peers`, null, JobPeersResponse),
  alternatives: (jobId: number) => api.get(`/v1/candidate/jobs/${jobId}/alternatives`, null, JobAlternativesResponse),
};

const perJob = <T>(load: (jobId: number) => Promise<{ readonly data: T | null }>) =>
  family((jobId: number) => asyncValue(async () => (jobId > 0 ? (await load(jobId)).data : null), { kept: false }));

export const jobPeersProvider = perJob(JobPeersApi.peers);
export const jobAlternativesProvider = perJob(JobPeersApi.alternatives);

interface Dimension {
  key: 'education' | 'experience' | 'salary' | 'certificate';
  heading: string;
  /** In the order in which they are shown. */
  groups: Record<string, string>;
}

const dimensions: Dimension[] = [
  {
    key: 'education',
    heading: '学历分布',
    groups: { below_college: '大专以下', college: '大专', bachelor: '本科', master: '硕士', doctor: '博士' },
  },
  {
    key: 'experience',
    heading: '工作年限分布',
    groups: {
      student: '应届 / 无经验',
      '1_3': '1-3 年',
      '3_5': '3-5 年',
      '5_10': '5-10 年',
      '10_plus': '10 年以上',
    },
  },
  {
    key: 'salary',
    heading: '期望薪资分布',
    groups: {
      negotiable: '面议',
      lt_3000: '3K 以下',
      '3000_6000': '3-6K',
      '6000_10000': '6-10K',
      '10000_20000': '10-20K',
      '20000_plus': '20K 以上',
    },
  },
  { key: 'certificate', heading: '持证情况', groups: { has: '已持证', none: '未持证' } },
];

export interface PeerBucketShare {
  label: string;
  percent: number;
}

/** What part of the applicants stands in each group; a group with nobody is left out, and so is a heading over none. */
export const peerShares = ({ peers, sample_size }: JobPeers): { heading: string; shares: PeerBucketShare[] }[] =>
  dimensions
    .map(({ key, heading, groups }) => {
      const shares = Object.entries(groups)
        .map(([group, label]) => ({ label, count: peers[key][group] ?? 0 }))
        .filter(({ count }) => count > 0)
        .map(({ label, count }) => ({
          label,
          percent: sample_size > 0 ? Math.round((count * 100) / sample_size) : 0,
        }));
      return { heading, shares };
    })
    .filter(({ shares }) => shares.length > 0);
