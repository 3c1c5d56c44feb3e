import { formatDateByTokens } from '../../pickers/formatDate.ts';
import { timeOf } from '../../records/chinaTime.ts';

const DAY = 86_400_000;

/** "12.29 20:14"; empty when there is no time. */
export function formatResumeRefreshTime(text: string | null | undefined): string {
  const time = timeOf(text);
  return Number.isNaN(time) ? '' : formatDateByTokens(new Date(time), ['m', '.', 'd', ' ', 'H', ':', 'n']);
}

/** Employers see the resumes first that were refreshed within a day. */
export const isResumeRefreshStale = (text: string | null | undefined): boolean => !(timeOf(text) + DAY >= Date.now());
