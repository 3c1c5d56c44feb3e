import { firstCharacters } from '../records/characters.ts';
import type { DiagnosisReportResult } from '../records/diagnosis.ts';
import { joined } from '../records/joined.ts';
import type { ResumeDetail, ResumeSkills, ResumeWorkExperience } from '../records/resume.ts';
import {
  languageCertLabel,
  practisingCertKindLabel,
  titleLevelLabel,
  trainingStatusLabel,
} from '../records/resumeOptions.ts';

type Text = string | null | undefined;

/** 2020-09 as 2020.09. */
export const dotted = (month: Text) => (month ?? '').replaceAll('-', '.');
export const periodText = (start: Text, end: Text) => `${dotted(start)} ~ ${dotted(end)}`;

/** Stands between the two only when both are there. */
export const jobSeparator = ({ job_name, department }: ResumeWorkExperience) => (job_name && department ? '  |  ' : '');

export const skillsSummary = (skills: ResumeSkills | null) => firstCharacters(skills?.content ?? '', 20);

export const areaNames = (resume: ResumeDetail) =>
  (resume.resume?.job_area ?? []).map(({ name }) => name ?? '').join(',');

/** Every certificate in a foreign language. */
export const languagesText = ({ language_cert_list }: ResumeDetail): string =>
  joined('/', ...(language_cert_list ?? []).map(languageCertLabel));

export const ALL_CERTIFICATES = 4;

/** Practising, title, training, and all languages in one. */
export function certificateLabels(resume: ResumeDetail): string[] {
  const { job_cert_data, job_title_cert, training_cert, language_cert_list } = resume;
  const labels: string[] = [];
  if (job_cert_data?.id != null) labels.push(practisingCertKindLabel(job_cert_data.cert));
  if (job_title_cert?.id != null) labels.push(titleLevelLabel(job_title_cert.level));
  if (training_cert?.id != null) labels.push(trainingStatusLabel(training_cert.status));
  if (language_cert_list?.length) labels.push(languagesText(resume));
  return labels;
}

/** A section with its number of entries and, of these, the ones that count most. */
export interface CountedSection {
  title: string;
  location: '/my/resume/thesis_list' | '/my/resume/research_list' | '/my/resume/patent_list';
  entries: readonly { id: number | null; title: string | null }[] | null;
  /** The line "共发表论文 3 篇，第一作者 2 篇", its numbers apart. */
  summary: readonly (string | number)[];
}

export const countOf = <T>(entries: readonly T[] | null, counts: (entry: T) => boolean = () => true): number =>
  entries?.filter(counts).length ?? 0;

export function countedSections(resume: ResumeDetail): Record<'theses' | 'research' | 'patents', CountedSection> {
  const { thesis_list, research_list, patent_list } = resume;
  const firstAuthored = countOf(thesis_list, ({ is_first_author }) => is_first_author === 1);
  const led = countOf(research_list, ({ role }) => role === 1);
  const practical = countOf(patent_list, ({ type }) => type === 2);
  return {
    theses: {
      title: '发表论文',
      location: '/my/resume/thesis_list',
      entries: thesis_list,
      summary: ['共发表论文', countOf(thesis_list), '篇，第一作者', firstAuthored, '篇'],
    },
    research: {
      title: '科研课题',
      location: '/my/resume/research_list',
      entries: research_list,
      summary: ['共科研课题', countOf(research_list), '项，主持项目', led, '项'],
    },
    patents: {
      title: '发明专利',
      location: '/my/resume/patent_list',
      entries: patent_list,
      summary: ['共发明专利', countOf(patent_list), '个，实用专利', practical, '个'],
    },
  };
}

/** Absent is not the same as empty: an absent list was left out of the reply, an empty one asks to be filled. */
export const isMissing = (list: readonly unknown[] | null) => list?.length === 0;

export const isBeingDiagnosed = (diagnosis: DiagnosisReportResult | null | undefined): boolean =>
  Boolean(diagnosis?.has_report) && diagnosis?.report?.ai.status === 1;

interface DiagnosisEntryTexts {
  running: boolean;
  title: string;
  score?: number;
  subtitle: string;
  action: string;
}

export function diagnosisEntryTexts(diagnosis: DiagnosisReportResult | null | undefined): DiagnosisEntryTexts {
  const report = diagnosis?.has_report ? diagnosis.report : null;
  if (isBeingDiagnosed(diagnosis))
    return { running: true, title: '简历诊断中', subtitle: 'AI 分析生成中，请耐心等待', action: '查看 >' };
  const score = report?.report_meta.total_score ?? 0;
  if (!report || score < 1)
    return { running: false, title: 'AI 简历诊断', subtitle: '7 个维度全面体检，给出优化建议', action: '去诊断 >' };
  const state = report.ai.status === 2 ? report.created_at_text || '优化建议' : '可开启 AI 深度分析';
  return { running: false, title: '简历诊断 ', score, subtitle: `7 个维度打分 · ${state}`, action: '查看报告 >' };
}
