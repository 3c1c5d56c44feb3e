import { candidateImUid } from '../../src/records/imAccounts.ts';
import { ONLINE } from '../../src/subjects/jobs/jobStatus.ts';
import { chats } from '../chats/data.ts';
import type { Call, Endpoints } from '../http/endpoints.ts';
import { jobOf, similarJobs } from '../jobs/data.ts';
import { viewsInLastWeek } from '../jobs/interests.ts';
import { applicationsOf, isRead } from '../jobs/ownLists.ts';
import { DAY, dayOf, monthAndDay } from '../kit/time.ts';
import { isMember, membershipOf, usedOf } from './data.ts';

const WINDOW_DAYS = 90;
/** Who has heard nothing for so long may ask. */
const PATIENCE = 7 * DAY;

const weekdays = ['周日', '周一', '周二', '周三', '周四', '周五', '周六'];

/** Who looked at the candidate, and who talked with them, on each of the last seven days. */
function weekOf({ db, user }: Call) {
  const views = viewsInLastWeek(db, user);
  const uid = candidateImUid(user.id);
  const talks = chats(db).filter(({ members, notice }) => members.includes(uid) && !notice);
  const chat = views.map(
    ({ day }) => talks.filter(({ messages }) => messages.some(({ at }) => monthAndDay(at) === day)).length,
  );
  const view_me = views.map(({ count }) => count);
  const sum = (counts: number[]) => counts.reduce((total, count) => total + count, 0);
  return {
    days: views.map(({ day }, index) => ({
      label: day.replace('-', '.'),
      week: weekdays[new Date(dayOf(Date.now() - (6 - index) * DAY)).getUTCDay()],
    })),
    ...{ view_me, chat, totals: { view_me: sum(view_me), chat: sum(chat) } },
  };
}

export const memberCentre: Endpoints = {
  'GET /v1/candidate/member/overview': (call) => {
    const { db, user } = call;
    const access = isMember(db, user.id) ? '会员有效期内可用' : '开通会员后可用';
    const benefits = [
      {
        name: 'AI 诊断+润色',
        icon: 'icon-Ai',
        unit: '次',
        value_text: '不限次数',
        sub_text: access,
        used: usedOf(db, user.id, 'RESUME_DIAGNOSIS'),
      },
      {
        name: '投递透视',
        icon: 'icon-eye',
        unit: '次',
        value_text: '不限岗位',
        sub_text: '单位处理节奏与替代建议',
        used: 0,
      },
      { name: '投递周报', icon: 'icon-qushi', unit: '份', value_text: '每周 1 份', sub_text: access, used: 0 },
      {
        name: '简历模板',
        icon: 'icon-template',
        unit: '次',
        value_text: '全部免费',
        sub_text: '会员有效期内不限下载',
        used: 0,
      },
      {
        name: '竞争力分析',
        icon: 'icon-report',
        unit: '次',
        value_text: '按次使用',
        sub_text: '看看自己在投递者中的位置',
        used: usedOf(db, user.id, 'COMPETITION_ANALYSIS'),
      },
    ];
    return { vip: membershipOf(db, user), privileges: benefits.length, benefits, report: weekOf(call) };
  },

  'GET /v1/candidate/casting/weekly': ({ db, user }) => {
    const sent = applicationsOf(db, user).filter(({ at }) => at > Date.now() - WINDOW_DAYS * DAY);
    const open = sent.filter(({ job_id }) => jobOf(db, job_id)?.status === ONLINE);
    const waiting = (since: (one: (typeof open)[number]) => number) => (application: (typeof open)[number]) => ({
      ...{ job_id: application.job_id, job_title: jobOf(db, application.job_id)?.title },
      waited_days: Math.floor((Date.now() - since(application)) / DAY),
    });
    const unread = open.filter((one) => !isRead(one) && one.at < Date.now() - PATIENCE);
    // Employers keep about every fifth resume that they read.
    const kept = open.filter((one) => isRead(one) && one.id % 5 === 0 && one.read_at! < Date.now() - PATIENCE);
    const is_member = isMember(db, user.id);
    const latest = jobOf(db, sent[0]?.job_id);
    return {
      ...{ window_days: WINDOW_DAYS, is_member, locked: !is_member, available: sent.length > 0 },
      ...{ total_castings: sent.length, overdue: unread.length, need_follow: kept.length },
      overdue_jobs: is_member ? unread.slice(0, 3).map(waiting(({ at }) => at)) : [],
      need_follow_jobs: is_member ? kept.slice(0, 3).map(waiting(({ read_at }) => read_at!)) : [],
      same_category_available: latest ? similarJobs(db, latest).length : 0,
    };
  },
};
