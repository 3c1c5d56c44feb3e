import { afterEach, expect, test, vi } from 'vitest';
import { DiagnosisReportResult } from '../records/diagnosis.ts';
import { ResumeDetail } from '../records/resume.ts';
import { DiagnosisPolling } from './DiagnosisPolling.ts';
import { certificateLabels, countedSections, diagnosisEntryTexts } from './resumeTexts.ts';

const resume = (json: object) => ResumeDetail.fromJson(json);
const diagnosis = (score: number, status: number, created_at_text = '') =>
  DiagnosisReportResult.fromJson({ report: { report_meta: { total_score: score }, ai: { status }, created_at_text } });

test.each([
  ['nothing', {}, []],
  ['a certificate that was never saved', { job_cert_data: { cert: 4 } }, []],
  [
    'one of each, the languages in one',
    {
      job_cert_data: { id: 1, cert: 4 },
      job_title_cert: { id: 1, level: 2 },
      training_cert: { id: 1, status: 3 },
      language_cert_list: [
        { language: 1, cert: 'cet-6' },
        { language: 2, cert: 'none' },
        { language: 9, cert: 'x' },
      ],
    },
    ['执业护士', '初级技术职称证', '已规培', '英语六级/暂无'],
  ],
])('certificates: %s', (_, json, labels) => {
  expect(certificateLabels(resume(json))).toEqual(labels);
});

test('an absent list counts nothing; patents of use are counted apart', () => {
  const { patents, theses } = countedSections(resume({ patent_list: [{ type: 1 }, { type: 2 }, { type: 2 }] }));
  expect(patents.summary.join('')).toBe('共发明专利3个，实用专利2个');
  expect(theses).toMatchObject({ entries: null, summary: ['共发表论文', 0, '篇，第一作者', 0, '篇'] });
});

test.each([
  [null, 'AI 简历诊断', '7 个维度全面体检，给出优化建议'],
  [diagnosis(0, 2), 'AI 简历诊断', '7 个维度全面体检，给出优化建议'],
  [diagnosis(82, 1), '简历诊断中', 'AI 分析生成中，请耐心等待'],
  [diagnosis(82, 2, '12月30日'), '简历诊断 82', '7 个维度打分 · 12月30日'],
  [diagnosis(82, 2), '简历诊断 82', '7 个维度打分 · 优化建议'],
  [diagnosis(82, 0, '12月30日'), '简历诊断 82', '7 个维度打分 · 可开启 AI 深度分析'],
])('the way to the diagnosis %#', (result, title, subtitle) => {
  const texts = diagnosisEntryTexts(result);
  expect([`${texts.title}${texts.score ?? ''}`, texts.subtitle]).toEqual([title, subtitle]);
});

afterEach(() => vi.useRealTimers());

test('a diagnosis that takes long is asked for six times, the next one again', () => {
  vi.useFakeTimers();
  const load = vi.fn();
  const polling = new DiagnosisPolling(load);
  const hour = 3_600_000;
  for (const times of [6, 12]) {
    polling.follow(diagnosis(82, 1));
    polling.follow(diagnosis(82, 1));
    vi.advanceTimersByTime(hour);
    expect(load).toHaveBeenCalledTimes(times);
    polling.follow(diagnosis(82, 2));
  }
  polling.follow(diagnosis(82, 1));
  polling.stop();
  vi.advanceTimersByTime(hour);
  expect(load).toHaveBeenCalledTimes(12);
});
