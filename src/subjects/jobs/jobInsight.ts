/*
 * Loads the delivery insight for one job id, and gives null without a request for ids below 1.
 */
import { asyncValue, family } from '../../state/index.ts';
import { JobInsightApi } from './JobInsightApi.ts';

export const jobDeliveryInsightProvider = family((jobId: number) =>
  asyncValue(async () => (jobId > 0 ? (await JobInsightApi.fetchInsight(jobId)).data : null), { kept: false }),
);
