import { setTimeout as wait } from 'node:timers/promises';
import { balanceOf, isMember, moveAsset } from '../billing/data.ts';
import { type Db, table } from '../http/db.ts';
import { type Call, type Endpoints, refuse } from '../http/endpoints.ts';
import { dayOf } from '../kit/time.ts';
import type { Person } from '../people/data.ts';
import { ownResume } from '../resumes/data.ts';
import {
  addDiagnosis,
  analysisStatus,
  changedAt,
  diagnoses,
  latestDiagnosis,
  reportOf,
  resultOf,
} from './diagnosisReports.ts';

const FREE_A_DAY = 1;
const SCORING_TIME = 900;

const freeUses = table(() => new Map<string, number>());
const today = ({ id }: Person) => `${id} ${dayOf()}`;
const usedToday = (db: Db, user: Person) => freeUses(db).get(today(user)) ?? 0;

/** Members pay nothing; for all others the day's free diagnosis goes before those that they bought. */
function countUse(db: Db, user: Person): void {
  if (isMember(db, user.id)) return;
  if (usedToday(db, user) < FREE_A_DAY) {
    freeUses(db).set(today(user), usedToday(db, user) + 1);
  } else if (balanceOf(db, user.id, 'RESUME_DIAGNOSIS') > 0) {
    const use = { user_id: user.id, asset_code: 'RESUME_DIAGNOSIS', amount: -1 } as const;
    moveAsset(db, { ...use, remark: 'AI 简历诊断', biz_type: 'APP' });
  } else {
    throw refuse(402, '今日免费诊断已用完，AI 简历诊断次数不足');
  }
}

function asked({ db, user, params }: Call) {
  const found = diagnoses(db).find(({ id, user_id }) => id === Number(params.id) && user_id === user.id);
  if (!found) throw refuse(404, '诊断报告不存在');
  return found;
}

export const diagnosis: Endpoints = {
  'GET /v1/candidate/resume': ({ db, user }) => {
    const resume = ownResume(db, user);
    return { resume: { id: resume.resume.id, updated_at: changedAt(db, user, resume) } };
  },

  'GET /v1/candidate/resume/diagnosis': ({ db, user }) => resultOf(latestDiagnosis(db, user)),

  'GET /v1/candidate/resume/diagnosis/:id': (call) => reportOf(asked(call)),

  'GET /v1/candidate/resume/diagnosis/:id/ai-status': (call) => {
    const ai_status = analysisStatus(asked(call));
    return { ai_status, ai_completed: ai_status === 2, has_ai_analysis: ai_status === 2 };
  },

  'POST /v1/candidate/resume/diagnosis/:id/ai-retry': (call) => {
    asked(call).analysis_from = Date.now();
    return null;
  },

  'POST /v1/candidate/resume/diagnosis': async ({ db, user, body: { trace_id } }) => {
    const resume = ownResume(db, user);
    const last = latestDiagnosis(db, user);
    // The phone didn't hear of it and asks again.
    const isKnown = last && last.trace_id === trace_id;
    if (!isKnown) {
      countUse(db, user);
      await wait(SCORING_TIME);
    }
    const report = reportOf(isKnown ? last : addDiagnosis(db, user, resume, trace_id));
    return { success: true, report, message: '诊断报告已生成', trace_id, ...report.report_meta };
  },
};
