/*
 * Checks the text and route helpers of both reports without a page or a service. Most inputs go
 * through fromJson, so the lenient reading of the records is tested along with the helpers: left
 * out fields take their defaults, and numbers sent as text are understood.
 */
import { expect, test } from 'vitest';
import { DiagnosisReport } from '../records/diagnosis.ts';
import { CompetitionAnalysisPoint, CompetitionMatchItem, CompetitionReport } from './competitionRecords.ts';
import { comparisons, matchTone, radarScores } from './competitionTexts.ts';
import { actionCount, actionRoute, highlights, orderedDimensions } from './diagnosisTexts.ts';
import { isQuotaShortMessage } from './makeReport.ts';
import { tones } from './reportTones.ts';

// The certificate and academic rows pin the order of the route tables, where a field can match
// more than one entry. The last two rows show that other modules ignore the field.
test.each([
  ['certificate', 'job_title_cert', '/my/resume/cert/job_title'],
  ['certificate', 'training_cert', '/my/resume/cert/training'],
  ['certificate', 'job_cert', '/my/resume/cert/job'],
  ['certificate', 'language', '/my/resume/cert_list'],
  ['academic', 'thesis_patent', '/my/resume/thesis_list'],
  ['academic_research', 'patent_list', '/my/resume/patent_list'],
  ['academic_research', '', '/my/resume/thesis_list'],
  ['education', 'thesis', '/my/resume/education'],
  ['work_experience', 'job_title', '/my/resume'],
])('An action of %s about "%s" leads to %s', (module, field, route) => {
  expect(actionRoute({ module, field })).toBe(route);
});

test('A diagnosis: suggestions stand in for missing actions, and nothing is said twice', () => {
  const report = DiagnosisReport.fromJson({
    report_meta: { competitiveness_tags: ['重症', '论文'] },
    summary: { strengths: ['论文', '带教'], suggestions: [{ title: 'a' }, { title: 'b' }] },
    dimensions: { other: {}, presentation: {}, education: {} },
    actions: { urgent: [{}], enhancement: [{}, {}] },
    ai: { analysis: { ai_suggestions: [{}] } },
  });
  // One urgent action, two suggestions in place of the missing recommended ones and one from the
  // AI make 4; the two enhancements don't count.
  expect(actionCount(report)).toBe(4);
  expect(highlights(report)).toEqual(['重症', '论文', '带教']);
  // The input lists them the other way round, and "other" has no fixed place and so comes last.
  expect(orderedDimensions(report).map((one) => one.dimension_key)).toEqual(['education', 'presentation', 'other']);
});

test('A comparison says only what it knows', () => {
  const report = CompetitionReport.fromJson({
    radar: { education: '72.6', salary: 130, job_match: -5, unknown: 1 },
    education_pk: { user_education: 4 },
    experience_pk: { user_experience_years: 3.26 },
  });
  // "72.6" is cut to 72 and not rounded, the outer values are held at 0 and 100, and the key
  // without a label is dropped. Dimensions the report lacks don't appear as 0.
  expect(radarScores(report).map(({ label, score }) => `${label}${score}`)).toEqual([
    '岗位匹配0',
    '薪资水平100',
    '学历背景72',
  ]);
  // An empty note means the value is unknown, while undefined marks the comparisons that never
  // have one.
  expect(comparisons(report).map(({ note }) => note)).toEqual([
    '',
    '我的学历：本科',
    '我的经验：3.3 年',
    undefined,
    '暂未持有相关证书',
    undefined,
  ]);
});

// The ready text wins over the raw value. In a range the null end vanishes together with its dash,
// and a boolean has no wording.
test.each([
  [{ displayValue: '本科', user_value: 5 }, '本科'],
  [{ user_value: [8000, null, 12000.5] }, '8000 - 12000.5'],
  [{ user_value: true }, ''],
])('The own value %j reads "%s"', (json, value) => {
  expect(CompetitionMatchItem.fromJson(json).value).toBe(value);
});

test('Points, statuses and refusals are understood in each of their wordings', () => {
  expect(CompetitionAnalysisPoint.fromJson({ title: '', name: '经验', text: '六年' })).toMatchObject({
    ...{ heading: '经验', body: '六年' },
  });
  // "partial" is the case that neither pattern knows; the three poor ones show that the negative
  // wordings are tried first.
  const { good, fair, poor } = tones;
  expect(['Mismatch', 'notmet', '不符合', 'matched', '符合', 'partial'].map(matchTone)).toEqual([
    ...[poor, poor, poor, good, good, fair],
  ]);
  expect(['剩余次数不足', 'QUOTA exceeded', '网络异常', ''].map(isQuotaShortMessage)).toEqual([
    true,
    true,
    false,
    false,
  ]);
});
