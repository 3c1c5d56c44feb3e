import { setTimeout as wait } from 'node:timers/promises';
import { balanceOf, isMember, moveAsset } from '../billing/data.ts';
import { table } from '../http/db.ts';
import { type Endpoints, type Fields, refuse, reply } from '../http/endpoints.ts';
import { knownJob } from '../jobs/data.ts';
import { DAY, seconds } from '../kit/time.ts';
import { ownResume } from '../resumes/data.ts';
import { compareApplicants } from './competitionReports.ts';

const WRITING_TIME = 900;
/** How long the AI thinks. */
const ANALYSIS_TIME = 7000;
const KEPT_FOR = 90 * DAY;

/** By person and job. */
export const reports = table(() => new Map<string, { at: number; report: Fields; analysis: Fields }>());

function withAnalysis({ at, report, analysis }: { at: number; report: Fields; analysis: Fields }): Fields {
  const started_at = seconds(at);
  const isDone = Date.now() >= at + ANALYSIS_TIME;
  const ai_analysis = isDone ? { status: 'COMPLETED', started_at, ...analysis } : { status: 'PROCESSING', started_at };
  return { ...report, ai_analysis };
}

export const competition: Endpoints = {
  'GET /v1/candidate/competition/quota': ({ db, user }) => {
    const vip_unlimited = isMember(db, user.id);
    const asset_balance = balanceOf(db, user.id, 'COMPETITION_ANALYSIS');
    return { vip_unlimited, asset_balance, can_use: vip_unlimited || asset_balance > 0, tip_text: '' };
  },

  'GET /v1/candidate/competition/report/:id': ({ db, user, params }) => {
    const found = reports(db).get(`${user.id} ${Number(params.id)}`);
    if (found && found.at > Date.now() - KEPT_FOR) return withAnalysis(found);
    return reply({ status: 200, code: 200, data: null, msg: '' });
  },

  'POST /v1/candidate/competition/report': async ({ db, user, body }) => {
    const job = knownJob(db, body.job_id);
    const found = compareApplicants(db, job, ownResume(db, user));
    if (!found) return { success: false, message: '该职位投递人数较少，暂时无法对比', data: null };
    if (!isMember(db, user.id)) {
      if (balanceOf(db, user.id, 'COMPETITION_ANALYSIS') < 1) throw refuse(402, 'AI 竞争力分析次数不足');
      const use = { user_id: user.id, asset_code: 'COMPETITION_ANALYSIS', amount: -1 } as const;
      moveAsset(db, { ...use, remark: `竞争力分析：${job.title}`, biz_type: 'APP', biz_id: `${job.id}` });
    }
    await wait(WRITING_TIME);
    const report = { at: Date.now(), ...found };
    reports(db).set(`${user.id} ${job.id}`, report);
    return { success: true, message: '竞争力报告已生成', data: withAnalysis(report) };
  },
};
