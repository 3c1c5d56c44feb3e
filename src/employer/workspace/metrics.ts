/**
 * Names, explains and colours the recruiting metrics, and reads and compares their counts. The
 * labels table comes first: its keys make the type Metric, so neither a tile nor a group can name
 * a metric without a label. Counts may be missing altogether or for one key; metricValue makes 0
 * of both, and formatWeekChange then takes that as a real zero.
 */
type Counts = Readonly<Record<string, number>> | null | undefined;

export const metricValue = (counts: Counts, key: string): number => counts?.[key] ?? 0;

const labels = {
  job_impression: '曝光',
  view_resume: '我看过',
  viewed_me: '看过我',
  b2chat: '我打招呼',
  c2chat: '收到打招呼',
  chatted: '我沟通',
  casting: '投递简历',
  send_interview_invitation: '面试邀请',
  accept_interview: '接受面试',
  unlock_resume: '下载简历',
};
type Metric = keyof typeof labels;

/**
 * Takes any string, and an unknown key is shown as it is rather than as nothing.
 */
export const metricLabelOf = (key: string): string => labels[key as Metric] ?? key;

export interface DashboardMetric {
  key: string;
  label: string;
  description: string;
  /** Of the tile, from its upper left to its lower right corner. */
  colours: readonly [string, string];
}

/**
 * The rest parameter is typed as a pair, so a call with one colour or three does not compile.
 */
const dashboardMetric = (key: Metric, description: string, ...colours: [string, string]): DashboardMetric => ({
  key,
  label: labels[key],
  description,
  colours,
});

/**
 * accept_interview and unlock_resume have labels but no tile here; they appear in the weekly
 * groups.
 */
export const dashboardMetrics: readonly DashboardMetric[] = [
  dashboardMetric('job_impression', '统计当日职位在求职端被展示的次数（SDK 曝光埋点）', '#f6f1fd', '#ece2fb'),
  dashboardMetric('view_resume', '统计当日我看过的在线简历求职者情况（按求职者去重）', '#f0fcfc', '#e5f8f8'),
  dashboardMetric('viewed_me', '统计当日看过我的职位与主页的所有求职者情况（按求职者去重）', '#f2f8ff', '#e3ecfc'),
  dashboardMetric('b2chat', '统计当日我首次向求职者发起沟通的次数', '#f2f9ff', '#e3f4fa'),
  dashboardMetric('c2chat', '统计当日求职者向我发起沟通的次数', '#fafbff', '#f0f2ff'),
  dashboardMetric('chatted', '统计当日所有与我互发过消息的求职者（按求职者去重）', '#e3f4fa', '#f0f9ff'),
  dashboardMetric('casting', '统计当日收到的所有有效投递简历', '#f5f7ff', '#f2f2ff'),
  dashboardMetric(
    'send_interview_invitation',
    '统计当日发出的所有面试邀请（接受情况见周报）',
    ...(['#f3f7fd', '#e9f0fd'] as const),
  ),
];

interface MetricGroup {
  title: string;
  /**
   * Has to be # and six hex digits, because the weekly card appends 0f to it as the alpha of its
   * background.
   */
  colour: string;
  metrics: readonly Metric[];
}

/**
 * c2chat has a label and a dashboard tile but stands in none of these groups.
 */
export const metricGroups: readonly MetricGroup[] = [
  { title: '查看', colour: '#7d32e6', metrics: ['job_impression', 'view_resume', 'viewed_me'] },
  { title: '沟通', colour: '#ff8902', metrics: ['b2chat', 'chatted'] },
  { title: '简历', colour: '#00c62f', metrics: ['casting', 'unlock_resume'] },
  { title: '面试', colour: '#ffcc20', metrics: ['send_interview_invitation', 'accept_interview'] },
];

/** More is red and less is green, as prices are shown in China. */
export const changeColour = (change: number): string =>
  change > 0 ? 'text-[#fc5f5f]' : change < 0 ? 'text-[#4eaf5c]' : 'text-tertiary';

/** This week against the last one, in whole per cent. */
export function formatWeekChange(now: number, before: number): string {
  // There is no percentage of 0, so a rise from 0 is a dash, while 0 after 0 counts as no change.
  if (before === 0) return now === 0 ? '0%' : '—';
  const change = ((now - before) * 100) / before;
  // Math.round takes halves upwards, so -2.5 would become -2 but 2.5 become 3. Rounding the size
  // and putting the sign back treats both alike: 39 after 40 gives -3.
  const rounded = Math.sign(change) * Math.round(Math.abs(change));
  // The plus goes by the unrounded change, so 1001 after 1000 reads +0%. For 999 after 1000
  // rounded is -0, which a template writes as 0.
  return `${change > 0 ? '+' : ''}${rounded}%`;
}
