/*
 * Checks how resume and diagnosis records read server data, and what a resume writes back. The
 * tests share one `data` object, which is spread into a new object wherever a section has to be
 * wrong. Together they show two manners of reading: the resume sections throw on a wrong type,
 * while the diagnosis falls back to defaults.
 */
import { expect, test } from 'vitest';
import { DiagnosisReportResult } from './diagnosis.ts';
import { ResumeDetail, ResumeDetailResponse } from './resume.ts';

const data = {
  resume: { id: 5, real_name: '林岚' },
  education_list: [{ school: '云溪医学院' }],
  thesis_list: [],
  award_list: [{ id: '42', user_id: 'x', name: '优秀护士' }],
  completion: { score: 80, completion: [{ key: 'professional', tips: '补充专业技能' }], fields: { skills: [1] } },
  diagnosis: { report: { report_meta: { total_score: '80' } }, has_report: false },
};

test('a resume reads its sections and writes all but the diagnosis', () => {
  const resume = ResumeDetailResponse.fromJson({ status: 200, data }).data!;
  expect(resume.diagnosis?.report?.report_meta.total_score).toBe(80);

  const written = JSON.parse(JSON.stringify(resume));
  // `ResumeDetail` has 17 fields and the diagnosis is left out, so 16 keys remain; sections absent
  // from the input are written as null.
  expect(Object.keys(written)).toHaveLength(16);
  // An absent list stays null and an empty one stays empty. The award id '42' becomes 42, whereas
  // 'x' becomes null.
  expect(written).toMatchObject({
    job_history_list: null,
    thesis_list: [],
    education_list: [{ school: '云溪医学院', top985: 0, top211: 0, end_time: null }],
    award_list: [{ id: 42, user_id: null, name: '优秀护士', gain_time: null }],
    completion: { score: 80, score_todo: null, fields: { skills: [1] } },
  });
  expect(ResumeDetail.fromJson(written).equals(resume.with({ diagnosis: null }))).toBe(true);
  // Only the diagnosis sets this comparison apart from the one above, so reading it twice does not
  // give equal resumes.
  expect(ResumeDetail.fromJson(data).equals(resume)).toBe(false);
});

test.each([{ resume: '林岚' }, { diagnosis: [] }, { completion: { score: '80' } }])(
  'a resume with %o is refused',
  (wrong) => {
    expect(() => ResumeDetail.fromJson({ ...data, ...wrong })).toThrow();
  },
);

test('a diagnosis reads whatever the server sends', () => {
  const empty = DiagnosisReportResult.fromJson({ report: {}, has_report: 0 });
  // A report that is there counts, even beside a `has_report` of 0.
  expect(empty.has_report).toBe(true);
  expect(empty.report?.report_meta).toMatchObject({ max_score: 150, total_score: 0, percentage: 0 });
  expect(empty.report?.actions.urgent).toEqual([]);
  expect(DiagnosisReportResult.fromJson({ report: 'none', has_report: '1' })).toMatchObject({
    report: null,
    has_report: true,
  });

  const { report } = DiagnosisReportResult.fromJson({
    report: {
      dimensions: { skills: { score: '7.5' }, work: { dimension_key: 'career' }, note: 'text' },
      actions: { urgent: [{ title: 'a', items: [{ items: [{ title: 'c' }] }] }, 3] },
      ai: [],
    },
  });
  // A dimension without a `dimension_key` takes its key in the map, a missing score becomes 0, and
  // the text under `note` is dropped.
  expect(Object.entries(report!.dimensions).map(([key, d]) => [key, d.dimension_key, d.score])).toEqual([
    ['skills', 'skills', 7.5],
    ['work', 'career', 0],
  ]);
  expect(report?.actions.urgent[0]?.items[0]?.items[0]?.title).toBe('c');
  expect(report?.ai.analysis).toBeNull();
  expect(DiagnosisReportResult.fromJson({ report: { dimensions: [{}] } }).report?.dimensions).toEqual({});
});
