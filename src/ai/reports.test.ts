/*
 * Tests the controllers of the diagnosis and of the competition report against a service whose
 * data and received requests the tests can reach. Each test starts the phone as a candidate under
 * a faked clock, acts through a controller's holder, and checks the state it publishes, often
 * together with the requests that were sent. Where the service should misbehave, an answer is
 * scripted with `answerNext` or `answerAlways`, which has to happen before the call that is to
 * meet it.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { diagnoses } from '../../server/ai/diagnosisReports.ts';
import { moveAsset } from '../../server/billing/data.ts';
import { soon, useAppPhone } from '../../server/testing/appPhone.ts';
import { errorText } from '../net/index.ts';
import { PageStatus, type Source } from '../state/index.ts';
import { ResumeApi } from '../subjects/resume/ResumeApi.ts';
import { competitionReportProvider } from './CompetitionReportController.ts';
import { diagnosisControllerProvider } from './DiagnosisController.ts';

const phone = useAppPhone();

// The clock is faked before the phone starts, so that dates and timeouts set from then on follow
// it. Only the three listed functions are replaced; promises still run for real.
beforeEach(async () => {
  // Far from midnight, when another diagnosis is free.
  vi.useFakeTimers({ now: Date.UTC(2027, 0, 5), toFake: ['setTimeout', 'clearTimeout', 'Date'] });
  await phone.start({ role: 'candidate' });
});
afterEach(() => void vi.useRealTimers());

/**
 * Looks at the present state before watching, so a condition that already holds does not wait for
 * a further change. The watcher may call `done` again later, which does nothing to a settled
 * promise.
 */
const until = <S>(provider: Source<S>, isReached: (state: S) => boolean): Promise<unknown> =>
  soon(
    new Promise<void>((done) => {
      if (isReached(provider.read())) done();
      else provider.watch((state) => isReached(state) && done());
    }),
  );
/**
 * Compares the literal path, so a pattern with `:id` finds nothing here; the retry test therefore
 * spells out the path of report 7.
 */
const sentTo = (path: string) =>
  phone.service.requests.filter((request) => `${request.method} ${request.path}` === path);

const DIAGNOSIS = 'GET /v1/candidate/resume/diagnosis';
const DIAGNOSE = 'POST /v1/candidate/resume/diagnosis';
const AI_STATUS = 'GET /v1/candidate/resume/diagnosis/:id/ai-status';
/**
 * Looked up at each use, so that no test works with a holder fetched while the module was still
 * loading.
 */
const diagnosis = () => diagnosisControllerProvider.holder;
/**
 * Books one diagnosis for user 1001 directly in the service's data, without sending an order
 * through the app.
 */
const buyDiagnosis = () =>
  moveAsset(phone.service.db, {
    ...{ user_id: 1001, asset_code: 'RESUME_DIAGNOSIS', amount: 1 },
    ...{ remark: '', biz_type: 'ORDER' },
  });

test('The first diagnosis begins by itself; what was improved since counts in the next', async () => {
  await soon(diagnosis().load());
  // The load found no report and submitted a diagnosis itself. Status 1 means that the analysis is
  // still being made, 2 that it is there, and 3, in a later test, that it failed.
  expect(diagnosis().state).toMatchObject({ submitting: false, polling: true, report: { ai: { status: 1 } } });
  await until(diagnosisControllerProvider, ({ polling }) => !polling);
  const first = diagnosis().state.report!;
  expect(first.ai).toMatchObject({
    status: 2,
    analysis: { personalized_advice: expect.stringContaining('丰富个人优势') },
  });
  expect(await diagnosis().isResumeUnchanged()).toBe(true);

  // Changes the resume after the report was made. That turns `isResumeUnchanged` to false and
  // accounts for the higher score expected at the end.
  await ResumeApi.saveBase({ description: '六年重症监护经验，独立管理呼吸机与血液净化。'.repeat(4) });
  expect(await diagnosis().isResumeUnchanged()).toBe(false);
  await soon(
    expect(diagnosis().startDiagnosis()).rejects.toHaveProperty('message', expect.stringContaining('次数不足')),
  );
  // The refused attempt must leave the first report in place and free the controller for another
  // try.
  expect(diagnosis().state).toMatchObject({ report: first, submitting: false });

  buyDiagnosis();
  // This load is answered before the new report is made, and arrives after it.
  phone.service.answerNext(DIAGNOSIS, { late: 1200 });
  // Counted before the load, so that the wait below ends only when the load's request has reached
  // the service. Without it the diagnosis could be submitted first, and the late answer would no
  // longer be the older one.
  const asked = sentTo(DIAGNOSIS).length;
  const older = diagnosis().load();
  await vi.waitFor(() => expect(sentTo(DIAGNOSIS).length).toBeGreaterThan(asked));
  const made = diagnosis().startDiagnosis();
  // A second submission during the first is refused, while the first goes on undisturbed.
  await expect(diagnosis().startDiagnosis()).rejects.toMatchObject({ message: '诊断提交中' });
  await made;
  await older;
  // The late answer brings the first report, with status 2. Status 1 shows that it did not replace
  // the new one.
  expect(diagnosis().state).toMatchObject({ polling: true, report: { ai: { status: 1 } } });
  expect(diagnosis().state.report!.report_meta.total_score).toBeGreaterThan(first.report_meta.total_score);
});

/**
 * The report id 7 returns in the path of the status requests further down.
 */
const finished = { report_meta: { report_id: 7 }, ai: { status: 2 } };

test('The first diagnosis is one, also when the page loads again before the service tells of it', async () => {
  diagnoses(phone.service.db).length = 0;
  // Gives the account enough for another diagnosis, so a second submission would not just be
  // turned down for lack of balance.
  buyDiagnosis();
  const first = diagnosis().load();
  await vi.waitFor(() => expect(sentTo(DIAGNOSE)).toHaveLength(1));
  // Meant for the second load: the first has had its answer already, as it is submitting by now.
  phone.service.answerNext(DIAGNOSIS, { late: 1500 });
  await soon(Promise.all([first, diagnosis().load()]));
  expect(sentTo(DIAGNOSE)).toHaveLength(1);
  expect(diagnosis().state).toMatchObject({ status: PageStatus.dataFetchState, error: null });
});

test('A diagnosis whose reply was lost is asked for under the same id until it is found, another one is not', async () => {
  phone.service.answerAlways(DIAGNOSIS, { data: { report: finished } });
  await diagnosis().load();
  // Submits once with the given answer and returns the id that was sent. Failures are swallowed
  // because only the id matters here.
  const diagnose = async (answer: object) => {
    phone.service.answerNext(DIAGNOSE, answer);
    await diagnosis()
      .startDiagnosis()
      .catch(() => {});
    return sentTo(DIAGNOSE).at(-1)!.body.trace_id;
  };
  const made = { data: { report: finished } };
  const lost = await diagnose({ drop: true });
  expect(lost).toMatch(/^[0-9a-z]{16}$/);
  // The service still shows report 7 and so no sign of the lost diagnosis, which is why the next
  // try repeats its id.
  expect(await diagnose(made)).toBe(lost);

  const next = await diagnose({ drop: true });
  phone.service.clear();
  phone.service.answerAlways(DIAGNOSIS, { data: { report: { ...finished, report_meta: { report_id: 8 } } } });
  // Asking this also brings report 8 into the state. The lost submission counts as found with it,
  // so the tries below begin with new ids.
  expect(await diagnosis().isResumeUnchanged()).toBe(false);
  expect(diagnosis().state.report?.report_meta.report_id).toBe(8);
  // A refusal and an empty reply are answers too, unlike a lost one, so neither id is used again.
  // The awaits run one after the other, which keeps each answer with its own submission.
  const others = [await diagnose({ status: 500, msg: '忙' }), await diagnose({ data: {} }), await diagnose(made)];
  expect(new Set([lost, next, ...others]).size).toBe(5);
});

test('A failed reload keeps the report; without one the page says what is the matter', async () => {
  phone.service.answerNext(DIAGNOSIS, { status: 500, msg: '系统维护中' });
  expect(await diagnosis().load()).toBe(false);
  expect(diagnosis().state).toMatchObject({ status: PageStatus.errorState, error: { message: '系统维护中' } });

  // Without a report the load goes on to submit a diagnosis, and the refusal of that submission
  // becomes the error of the page.
  phone.service.answerNext(DIAGNOSIS, { data: { has_report: false } });
  phone.service.answerNext(DIAGNOSE, { status: 402, msg: '次数不足' });
  expect(await diagnosis().load()).toBe(false);
  expect(diagnosis().state).toMatchObject({ status: PageStatus.errorState, error: { message: '次数不足' } });

  phone.service.answerNext(DIAGNOSIS, { data: { report: finished } });
  await diagnosis().load();
  phone.service.answerNext(DIAGNOSIS, { drop: true });
  expect(await diagnosis().load()).toBe(false);
  // The load reports its failure by returning false, but the report already shown outweighs the
  // error.
  expect(diagnosis().state).toMatchObject({ status: PageStatus.dataFetchState, report: finished });
});

test('A failed analysis is tried again and followed, but not for ever', async () => {
  const failed = { ...finished, ai: { status: 3, error_message: '超时' } };
  phone.service.answerAlways(DIAGNOSIS, { data: { report: failed } });
  await diagnosis().load();
  phone.service.answerNext(`${DIAGNOSE}/:id/ai-retry`, { status: 500, msg: '请稍后' });
  await expect(diagnosis().retryAiAnalysis()).rejects.toThrow('请稍后');
  expect(diagnosis().state.report?.ai.status).toBe(3);

  phone.service.answerNext(`${DIAGNOSE}/:id/ai-retry`, { data: null });
  phone.service.answerAlways(AI_STATUS, { data: { ai_status: 1 } });
  // Emptied so that only the status requests after the retry are counted.
  phone.service.requests.length = 0;
  await diagnosis().retryAiAnalysis();
  await until(diagnosisControllerProvider, ({ polling }) => !polling);
  // The service keeps answering 1, so it is the controller that gives up, after 40 requests, and
  // leaves the status as it last was.
  expect(sentTo('GET /v1/candidate/resume/diagnosis/7/ai-status')).toHaveLength(40);
  expect(diagnosis().state.report?.ai.status).toBe(1);
});

const JOB = 6004;
const REPORT = 'GET /v1/candidate/competition/report/:id';
const COMPARE = 'POST /v1/candidate/competition/report';
const QUOTA = 'GET /v1/candidate/competition/quota';
const competition = () => competitionReportProvider(JOB).holder;

test('A comparison is made once, counted, and followed until the AI has finished', async () => {
  await competition().load();
  const { status, report: none, quota } = competition().state;
  expect([status, none]).toEqual([PageStatus.dataFetchState, null]);
  await soon(competition().createReport());
  expect(competition().state).toMatchObject({ polling: true, report: { ai_analysis: { status: 'PROCESSING' } } });
  await until(competitionReportProvider(JOB), ({ polling }) => !polling);
  expect(competition().state.report?.ai_analysis?.advantages).not.toHaveLength(0);
  // Read through the holder of another job, so the balance comes from the service and not from
  // what the first holder remembers.
  const other = await competitionReportProvider(6006).holder.fresh();
  expect(other.quota?.asset_balance).toBe(quota!.asset_balance - 1);
});

const report = { overall: { score: 80 } };

// Each row gives the name, the answer to the comparison, what the service then holds as the
// report, and the text the user gets. The two lost cases differ only in the report: if one is
// found, the message says that it was made.
test.each([
  ['refused', { status: 402, msg: '次数不足' }, null, '次数不足'],
  ['declined', { data: { success: false, message: '人数较少' } }, null, '人数较少'],
  ['empty', { data: { success: true, data: {} } }, null, '报告数据解析失败，请稍后重试'],
  ['lost before it was made', { drop: true }, null, '网络异常，请稍后重试'],
  ['lost after it was made', { drop: true }, report, '竞争力报告已生成'],
])('A comparison that is %s', async (_, answer, kept, told) => {
  phone.service.answerNext(COMPARE, answer);
  phone.service.answerAlways(REPORT, { data: kept });
  // `errorText` turns a rejection into its text while a resolved text passes as it is, so both
  // outcomes are compared alike.
  expect(await competition().createReport().catch(errorText)).toBe(told);
  expect(competition().state).toMatchObject({ creating: false, report: kept });
});

test('A comparison that was made unheard is found by the next try, and paid once', async () => {
  const { holder } = competitionReportProvider(6005);
  const { quota } = await holder.fresh();
  const compare = () => soon(holder.createReport().catch(errorText));
  // Here the service makes the comparison and only the reply is lost, whereas `drop` above stands
  // for one that was not made. With the next two report requests bringing nothing either, the
  // first try ends as a network error.
  phone.service.answerNext(COMPARE, { lost: true });
  phone.service.answerNext(REPORT, {});
  phone.service.answerNext(REPORT, { drop: true });
  expect([await compare(), await compare()]).toEqual(['网络异常，请稍后重试', '竞争力报告已生成']);
  const other = await competitionReportProvider(6006).holder.fresh();
  // Two tries, but the balance falls by exactly one.
  expect(other.quota?.asset_balance).toBe(quota!.asset_balance - 1);
});

test('A report is shown without its quota; where there is none, the quota has to come', async () => {
  // The quota fails throughout, so the two loads differ only in whether there is a report.
  phone.service.answerAlways(QUOTA, { status: 500, msg: '忙' });
  phone.service.answerNext(REPORT, { data: {} });
  expect(await competition().load()).toBe(false);
  expect(competition().state.status).toBe(PageStatus.errorState);
  phone.service.answerNext(REPORT, { data: report });
  expect(await competition().load()).toBe(true);
  expect(competition().state).toMatchObject({ status: PageStatus.dataFetchState, report });
});
