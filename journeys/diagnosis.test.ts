/*
 * Has a resume diagnosed twice, the second time with a use that is bought on the way, and compares
 * the two scores. Time is steered from outside: the status answer is pinned to keep a diagnosis
 * running, and its start is moved in the service's data to end it or to prolong it.
 */
import { expect, test } from 'vitest';
import { diagnoses } from '../server/ai/diagnosisReports.ts';
import { resumes } from '../server/resumes/data.ts';
import { onTop, useApp } from './app.ts';

const app = useApp();

test('a resume is diagnosed, and again with a bought use once it has been improved', async () => {
  const page = await app.open('/my/resume');
  const button = (name: string | RegExp) => onTop(page).getByRole('button', { name, exact: typeof name === 'string' });
  const { service } = app.server;
  const made = () => diagnoses(service.db);
  /** A busy machine may be slower than the AI, which therefore thinks until the journey goes on. */
  const keepThinking = () =>
    service.answerAlways('GET /v1/candidate/resume/diagnosis/:id/ai-status', { data: { ai_status: 1 } });
  keepThinking();
  await button(/去诊断/).tap();
  await page.getByText('AI 深度分析中...').waitFor();
  // The start is moved ten seconds back while the status is still pinned; clear() then lets the
  // real status through, and the report can appear.
  made()[0]!.analysis_from -= 10_000;
  service.clear();
  await button(/^丰富个人优势/).tap();
  await button('收起').tap();
  // Five times 17 characters give a description of 85, which is what lifts the second score above
  // the first.
  resumes(service.db).get(1001)!.resume.description = '六年重症监护经验，独立管理呼吸机。'.repeat(5);

  await button('重新 AI 诊断').tap();
  await button('确认诊断').tap();
  await button('购买次数包').tap();
  await button('立即购买').tap();
  await button('微信支付').tap();
  await button('确认支付').tap();
  await page.getByRole('heading', { name: '权益包' }).waitFor({ state: 'detached' });
  await page.getByRole('alertdialog').waitFor({ state: 'detached' });
  keepThinking();
  await button('重新 AI 诊断').tap();
  await button('确认诊断').tap();
  await page.getByText('AI 深度分析中...').waitFor();
  // Ten minutes ahead, so that the second diagnosis is still running when the journey goes back.
  made()[1]!.analysis_from += 600_000;
  const [before, after] = made().map(({ report }) => report.report_meta.total_score);
  expect(after).toBeGreaterThan(before);

  await button('返回').tap();
  await page.getByText('简历诊断中').waitFor();
});
