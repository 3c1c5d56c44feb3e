import { labelOf } from '../../records/options.ts';

export const ONLINE = 1;
const IN_REVIEW = 2;
export const OFFLINE = 3;
export const REJECTED = 4;

const jobStatusOptions = [
  { value: ONLINE, label: '上线' },
  { value: IN_REVIEW, label: '等待审核' },
  { value: OFFLINE, label: '下线' },
  { value: REJECTED, label: '审核失败' },
];
export const jobStatusLabel = (status: number | null): string => labelOf(jobStatusOptions, status);

/** What each tab of the management page asks for; a rejected job is only found among all. */
export const jobStatusFilterCodes = (tab: number): readonly number[] | undefined =>
  tab === 1 ? [ONLINE] : tab === 2 ? [IN_REVIEW, OFFLINE] : undefined;
