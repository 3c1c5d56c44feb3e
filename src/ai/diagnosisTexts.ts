/*
 * Turns a diagnosis report into what its tabs and head show: grades, groups of actions, ordered
 * dimensions, texts and the routes where things are edited. The functions are pure and read only
 * the report and the tables here. Those tables also set order and priority, so moving an entry can
 * change what is shown or where a button leads.
 */
import type { AppRoute } from '../pages/AppRoute.ts';
import type { DiagnosisAction, DiagnosisDimension, DiagnosisReport } from '../records/diagnosis.ts';
import { type Tone, tones } from './reportTones.ts';

/**
 * Keyed by capital letters; the lookup raises the level first, so "a" finds A. A level that isn't
 * listed reads as still being analysed.
 */
const grades: Record<string, { label: string; colour: string }> = {
  S: { label: '顶尖', colour: '#c9a3ff' },
  A: { label: '优秀', colour: '#73d13d' },
  B: { label: '良好', colour: '#73d13d' },
  C: { label: '一般', colour: '#faad14' },
  D: { label: '待优化', colour: '#ff8583' },
  E: { label: '急需优化', colour: '#ff8583' },
};

/** The colour stands on the deep blue of the report's head. */
export const diagnosisGradeOf = (level: string) =>
  grades[level.toUpperCase()] ?? { label: '分析中', colour: '#e0b145' };

export interface DiagnosisActionKind {
  label: string;
  tone: Tone;
  link: string;
}

/**
 * actionCount recognises the polish group by comparing with the enhancement object itself, so
 * groups must carry these very objects and not copies.
 */
const actionKinds = {
  urgent: { label: '紧急修复', tone: tones.poor, link: '立即修复' },
  recommended: { label: '优化建议', tone: tones.fair, link: '立即优化' },
  enhancement: { label: '锦上添花', tone: tones.extra, link: '去完善' },
  ai: { label: 'AI 建议', tone: tones.ai, link: '去完善' },
} satisfies Record<string, DiagnosisActionKind>;

interface ActionGroup {
  title: string;
  tag: string;
  kind: DiagnosisActionKind;
  actions: readonly DiagnosisAction[];
}

/** What the candidate can do, the most urgent first; groups without anything to do are left out. */
export function actionGroups({ actions, summary, ai }: DiagnosisReport): ActionGroup[] {
  const { urgent, recommended, enhancement } = actions;
  // The summary's suggestions stand in only when there are no recommended actions at all; the two
  // lists are never mixed.
  const advised = recommended.length > 0 ? recommended : summary.suggestions;
  const groups: ActionGroup[] = [
    { title: '立即行动', tag: '紧急修复', kind: actionKinds.urgent, actions: urgent },
    { title: '优化建议', tag: '优先完善', kind: actionKinds.recommended, actions: advised },
    { title: 'AI 智能建议', tag: 'DeepSeek', kind: actionKinds.ai, actions: ai.analysis?.ai_suggestions ?? [] },
    { title: '锦上添花', tag: '进阶提升', kind: actionKinds.enhancement, actions: enhancement },
  ];
  // An empty group would show a heading with nothing below it. An absent AI analysis gives an
  // empty list above and so drops out here too.
  return groups.filter((group) => group.actions.length > 0);
}

/** What would only add polish isn't counted. */
export const actionCount = (report: DiagnosisReport): number =>
  actionGroups(report)
    .filter(({ kind }) => kind !== actionKinds.enhancement)
    .reduce((count, { actions }) => count + actions.length, 0);

// In the order in which a report shows them
const sectionLabels: Record<string, string> = {
  basic_info: '基本信息',
  education: '教育背景',
  work_experience: '工作/实习',
  certificate: '资质证书',
  academic_research: '学术科研',
  career_development: '职业发展',
  presentation: '表达呈现',
};

/**
 * "academic" and "academic_research" mean the same section. An unknown key gives undefined, which
 * lets callers fall back to a name from the service.
 */
const sectionLabel = (key: string): string | undefined => sectionLabels[key === 'academic' ? 'academic_research' : key];

export const dimensionLabel = ({ dimension_key, dimension_name }: DiagnosisDimension): string =>
  sectionLabel(dimension_key) ?? (dimension_name || dimension_key);

export function orderedDimensions({ dimensions }: DiagnosisReport): DiagnosisDimension[] {
  // Walks the labels and not the report, which puts the known sections into the fixed order and
  // skips those the report lacks.
  const known = Object.keys(sectionLabels).flatMap((key) => dimensions[key] ?? []);
  // Dimensions without a place in the table follow in the report's own order. They are told apart
  // by identity, so none is lost or shown twice.
  return [...known, ...Object.values(dimensions).filter((dimension) => !known.includes(dimension))];
}

/** 18.5, but 20 and not 20.0. */
export const scoreText = (score: number): string => `${Number(score.toFixed(1))}`;

/** What an action would bring; nothing when that is unknown. */
export const gainText = ({ score_gain }: DiagnosisAction): string =>
  score_gain > 0 ? `+${Math.round(score_gain)}分` : '';

/**
 * The tip may serve as title and as body; when an action carries no text at all, both fall back to
 * a general phrase.
 */
export const actionTitle = ({ title, tip, text }: DiagnosisAction): string => title || tip || text || '完善简历内容';
export const actionBody = ({ tip, text }: DiagnosisAction): string => tip || text || '完善相关内容以优化诊断评分';
export const actionButton = ({ module, module_name }: DiagnosisAction): string =>
  `去完善${module_name || sectionLabel(module) || '简历资料'}`;

/** Where a part of the resume is edited. */
export function dimensionRoute(key: string): AppRoute {
  if (key === 'education') return '/my/resume/education';
  if (key === 'certificate') return '/my/resume/cert_list';
  return key === 'academic' || key === 'academic_research' ? '/my/resume/thesis_list' : '/my/resume';
}

/**
 * The first part found in the field wins, so "job_title" must stand before "job_":
 * "job_title_cert" holds both and would otherwise lead to the wrong editor.
 */
const certificateRoutes: [field: string, route: AppRoute][] = [
  ['job_title', '/my/resume/cert/job_title'],
  ['training', '/my/resume/cert/training'],
  ['job_', '/my/resume/cert/job'],
];
/**
 * Order decides here too: "thesis_patent" leads to the theses.
 */
const academicRoutes: [field: string, route: AppRoute][] = [
  ['thesis', '/my/resume/thesis_list'],
  ['research', '/my/resume/research_list'],
  ['patent', '/my/resume/patent_list'],
  ['award', '/my/resume/award'],
];

/** Where an action's own field is edited. */
export function actionRoute({ module, field }: Pick<DiagnosisAction, 'module' | 'field'>): AppRoute {
  // Modules other than these three have no table and go straight to dimensionRoute, as does a
  // field that no entry matches, an empty one included.
  const routes = { certificate: certificateRoutes, academic: academicRoutes, academic_research: academicRoutes }[
    module
  ];
  return routes?.find(([part]) => field.includes(part))?.[1] ?? dimensionRoute(module);
}

/** What speaks for the candidate, each thing once. */
export const highlights = ({ report_meta, summary }: DiagnosisReport): string[] => [
  ...new Set([...report_meta.competitiveness_tags, ...summary.strengths]),
];
