/*
 * Loads what is known about a job's other applicants and about similar jobs, and prepares the
 * applicants for display. The two providers are families keyed by job id and built by the same
 * helper. peerShares walks the fixed table of dimensions, picks the matching counts and turns them
 * into labelled percentages for the cards.
 */
import { asyncValue, family } from '../state/index.ts';
import { JobInsightApi } from '../subjects/jobs/JobInsightApi.ts';
import type { JobPeers } from '../subjects/jobs/jobInsightRecords.ts';

/**
 * An id of 0 or less gives null without a request, so a page that has no valid job yet can still
 * ask.
 */
const perJob = <T>(load: (jobId: number) => Promise<{ readonly data: T | null }>) =>
  family((jobId: number) => asyncValue(async () => (jobId > 0 ? (await load(jobId)).data : null), { kept: false }));

export const jobPeersProvider = perJob(JobInsightApi.fetchPeers);
export const jobAlternativesProvider = perJob(JobInsightApi.fetchAlternatives);

interface Dimension {
  /**
   * Also the name of the field in `peers` from which the counts are read.
   */
  key: 'education' | 'experience' | 'salary' | 'certificate';
  heading: string;
  /** In the order in which they are shown. */
  groups: Record<string, string>;
}

/**
 * The order here is the order on screen, for headings and groups alike. Object.entries keeps the
 * written order of the groups because no key is a plain integer; a key such as '3000' would jump
 * to the front. Groups that are not listed here are never shown.
 */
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
      // The share is taken of sample_size and not of the counts found, so the percentages need not
      // add up to 100: 3 and 2 of 7 give 43 and 29. A missing group counts as 0 and is filtered
      // out.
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
