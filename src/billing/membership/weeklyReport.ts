import type { WeeklyDeliveryReport } from './centreRecords.ts';

export interface WeeklyReportDay {
  label: string;
  count: number;
  /** Height of its bar. */
  percentage: number;
}

export interface WeeklyReportSeries {
  name: string;
  unit: string;
  total: number;
  days: WeeklyReportDay[];
}

export const buildWeeklyReportSeries = (report: WeeklyDeliveryReport): WeeklyReportSeries[] =>
  report.days.length === 0
    ? []
    : [
        { name: '看过我', unit: '次', total: report.totals.view_me, days: toBars(report, report.view_me) },
        { name: '沟通过', unit: '个会话', total: report.totals.chat, days: toBars(report, report.chat) },
      ];

/** The highest bar is full; a day with anything at all stands out from one with nothing. */
function toBars({ days }: WeeklyDeliveryReport, counts: readonly number[]): WeeklyReportDay[] {
  const most = Math.max(0, ...counts);
  return days.map(({ label }, index) => {
    const count = counts[index] ?? 0;
    const share = most > 0 ? Math.round((count / most) * 100) : 0;
    return { label, count, percentage: Math.min(100, Math.max(share, count > 0 ? 8 : 3)) };
  });
}
