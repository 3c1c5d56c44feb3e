import { ONLINE } from '../../src/subjects/jobs/jobStatus.ts';
import { type Db, table } from '../http/db.ts';
import type { Fields } from '../http/endpoints.ts';
import { jobs, siteOf } from '../jobs/data.ts';
import { seconds, timeText } from '../kit/time.ts';
import type { Person } from '../people/data.ts';
import { seededCandidates } from '../resumes/candidateSeeds.ts';
import { yearsOf } from '../resumes/experience.ts';
import { type Action, checkResume, dimensions, MAX_SCORE, scoreOf } from './diagnosisChecks.ts';

/** How long the AI thinks. */
const ANALYSIS_TIME = 7000;

interface Diagnosis {
  id: number;
  user_id: number;
  trace_id: string;
  at: number;
  analysis_from: number;
  /** The resume as it was then. */
  content: string;
  report: Fields;
  analysis: Fields;
}

export const diagnoses = table((): Diagnosis[] => []);

export const latestDiagnosis = (db: Db, { id }: Person): Diagnosis | undefined =>
  diagnoses(db).findLast(({ user_id }) => user_id === id);

/** What the person has written, without what the service adds. */
function contentOf({ diagnosis: _, resume, ...sections }: Fields): string {
  const { perfection: __, refresh_time: ___, ...basics } = resume;
  return JSON.stringify({ basics, ...sections });
}

/** When the resume was last changed, as far as its diagnosis needs to know. */
export function changedAt(db: Db, user: Person, resume: Fields): number {
  const last = latestDiagnosis(db, user);
  return last?.content === contentOf(resume) ? seconds(last.at) : seconds(Date.now()) + 1;
}

const LEVELS: [from: number, level: string, summary: string][] = [
  [90, 'S', '简历亮点突出，可以放心投递心仪的三甲医院。'],
  [80, 'A', '整体扎实，再补几处细节就能脱颖而出。'],
  [70, 'B', '基础不错，把经历写得更具体会更有说服力。'],
  [55, 'C', '主要信息已经齐了，还差能打动人的细节。'],
  [35, 'D', '关键内容有缺口，补上后再投递成功率更高。'],
  [0, 'E', '简历刚刚起步，先从紧急的几项开始补吧。'],
];

const TIERS: [years: number, key: string, name: string][] = [
  [10, 'senior', '资深人才'],
  [3, 'core', '骨干人才'],
  [0, 'junior', '新锐人才'],
];

let others: readonly number[] | undefined;
/** How many of all who look for work have a weaker resume, in percent; nobody is told that there is no better one. */
function shareBelow(score: number): number {
  others ??= seededCandidates().map(scoreOf);
  return Math.min(Math.round((others.filter((one) => one < score).length / others.length) * 1000) / 10, 98);
}

export function addDiagnosis(db: Db, user: Person, resume: Fields, trace_id: string): Diagnosis {
  const at = Date.now();
  const { score, dimensions: scored, strengths, actions } = checkResume(resume);
  const percent = (score / MAX_SCORE) * 100;
  const [, health_level, one_line_summary] = LEVELS.find(([from]) => percent >= from)!;
  const [, user_tier_key, user_tier] = TIERS.find(([years]) => yearsOf(resume) >= years)!;
  const department = resume.job_history_list?.[0]?.department;
  const id = 81_001 + diagnoses(db).length;
  const diagnosis: Diagnosis = {
    ...{ id, user_id: user.id, trace_id, at, analysis_from: at, content: contentOf(resume) },
    report: {
      report_meta: {
        ...{ report_id: id, user_id: user.id, resume_id: resume.resume.id, total_score: score, max_score: MAX_SCORE },
        ...{ percentage: shareBelow(score), health_level, one_line_summary, user_tier, user_tier_key },
        ...{ normalized_score: Math.round(percent * 10) / 10 },
        competitiveness_tags: [department, ...strengths.slice(0, 2)].filter(Boolean),
      },
      summary: { strengths, suggestions: actions.recommended.slice(0, 3) },
      ...{ dimensions: scored, actions, created_at: seconds(at), created_at_text: timeText(at).slice(0, 16) },
    },
    analysis: analyse(db, resume, [...actions.urgent, ...actions.recommended]),
  };
  diagnoses(db).push(diagnosis);
  // The AI may have finished by the time the resume is sent.
  resume.diagnosis = { toJSON: () => resultOf(diagnosis) };
  return diagnosis;
}

/** 1 while the AI is at work, 2 when it is done. */
export const analysisStatus = ({ analysis_from }: Diagnosis): number =>
  Date.now() < analysis_from + ANALYSIS_TIME ? 1 : 2;

export function reportOf(diagnosis: Diagnosis): Fields {
  const { report, analysis, analysis_from } = diagnosis;
  const status = analysisStatus(diagnosis);
  const started_at = seconds(analysis_from);
  const ai =
    status === 2
      ? { status, started_at, completed_at: seconds(analysis_from + ANALYSIS_TIME), error_message: '', analysis }
      : { status, started_at, completed_at: 0, error_message: '' };
  return { ...report, ai };
}

/** As the latest diagnosis travels, also with the resume. */
export const resultOf = (latest: Diagnosis | undefined) => ({
  has_report: Boolean(latest),
  report: latest ? reportOf(latest) : null,
});

/** Open jobs of the kind and in the cities that somebody wants. */
function wantedJobs(db: Db, { resume }: Fields) {
  const wanted = new Set<number>((resume.job_intention ?? []).map(Number));
  const cities = new Set<number>((resume.job_area ?? []).map(({ id }: Fields) => id));
  return jobs(db).filter(
    (job) => job.status === ONLINE && wanted.has(job.categories[0]!) && cities.has(siteOf(db, job).city_id),
  );
}

function analyse(db: Db, resume: Fields, open: readonly Action[]): Fields {
  const { description, job_area, job_intention_text } = resume.resume;
  const [latest] = resume.job_history_list ?? [];
  const years = yearsOf(resume);
  const found = wantedJobs(db, resume);
  const experienced = found.filter(({ experience }) => experience >= 4).length;
  const city = job_area?.[0]?.name ?? '意向城市';
  const wanted = job_intention_text?.split(',')[0] || '意向职位';
  const past = latest ? `${latest.department || latest.job_name || ''}经历` : '教育背景';
  const [first, second] = open;
  return {
    potential_assessment: latest
      ? `${years > 0 ? `${years} 年工作经验，` : ''}${past}是你最有辨识度的部分。${years >= 5 ? '已具备承担带教或专科护理骨干的条件，可以关注有明确晋升通道的单位。' : '继续积累专科操作与轮转经历，两到三年内可以冲击更高级别的医院。'}`
      : '你还在职业起点，实习科室和在校期间的实践最能说明潜力，请尽早写进简历。',
    personalized_advice: first
      ? `优先处理“${first.title}”：${first.tip}${second ? `随后完成“${second.title}”，两项合计可提升约 ${Math.round(first.score_gain + second.score_gain)} 分。` : ''}`
      : '各维度都已完善。投递前按目标岗位调整个人优势的第一句话，让匹配点最先被看到。',
    industry_insights:
      found.length > 0
        ? `${city}等地目前有 ${found.length} 个“${wanted}”岗位在招，其中 ${experienced} 个要求三年以上经验。写清科室、床位数和独立完成的操作，最容易通过初筛。`
        : `${city}近期“${wanted}”岗位较少，可以适当放宽城市或相近职位。`,
    one_line_summary: `${dimensions[(first?.module ?? 'presentation') as keyof typeof dimensions]}是当前最值得投入的部分。`,
    ai_suggestions: suggestions(latest, description),
  };
}

/** Advice on the person's own words, which no rule can give. */
function suggestions(latest: Fields | undefined, description: unknown): Fields[] {
  const found: Fields[] = [];
  const [sentence] = String(latest?.job_content ?? '').split(/[，；。]/);
  if (sentence)
    found.push({
      title: '改写最近一段经历的第一句',
      tip: `“${sentence}”可以补上结果，例如对感染率、满意度或周转时间的影响。`,
      ...{ score_gain: 0, module: 'work_experience', module_name: dimensions.work_experience, field: 'job_content' },
    });
  const [opening] = String(description ?? '').split(/[，。]/);
  if (opening)
    found.push({
      title: '让个人优势先说最强的一点',
      tip: `现在以“${opening}”开头，建议紧接着写一次具体的抢救、改进或带教经历。`,
      ...{ score_gain: 0, module: 'presentation', module_name: dimensions.presentation, field: 'description' },
    });
  return found;
}
