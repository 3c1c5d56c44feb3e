import { api } from '../../net/index.ts';
import { DynamicApiResponse } from '../../records/replies.ts';
import { JobAlternativesResponse, JobDeliveryInsightResponse, JobPeersResponse } from './jobInsightRecords.ts';

const about = (jobId: number) => `/v1/candidate/jobs/${jobId}`;

/** What a candidate may know of a job beyond its text: how many apply, who they are, and where fewer do. */
export const JobInsightApi = {
  fetchInsight: (jobId: number) => api.get(`${about(jobId)}/insight`, null, JobDeliveryInsightResponse),
  fetchPeers: (jobId: number) => api.get(`${about(jobId)}/peers`, null, JobPeersResponse),
  fetchAlternatives: (jobId: number) => api.get(`${about(jobId)}/alternatives`, null, JobAlternativesResponse),
  /** Brings an order to pay, unless the job is unlocked already. */
  unlock: (jobId: number) => api.post(`${about(jobId)}/unlock`, { channel: 'ANDROID' }, DynamicApiResponse),
};
