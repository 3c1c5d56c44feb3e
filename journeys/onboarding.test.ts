/*
 * Walks a new candidate through the steps of a first resume while answers of the service are
 * dropped, and checks what is there when the app is opened again. The tests share one app and work
 * on user 1003, whose resume each of them writes into the service's database before the page
 * opens, so that the first load finds it. Rules set with answerAlways hold until the service is
 * cleared, which therefore comes before the part that needs a connection. The list of errors is
 * emptied after failures that a test brought about itself.
 */
import { expect, test } from 'vitest';
import { resumes } from '../server/resumes/data.ts';
import { onTop, useApp } from './app.ts';

const app = useApp();

test('a first resume survives a lost connection and a closed app, and leads to jobs that fit', async () => {
  const { service } = app.server;
  const basics = { real_name: '陈晓雯', sex: 2, birth: '1998-04', identity_type: 2, work_time: '2020-07' };
  const school = { school: '岚城医科大学', profess: '护理学', education: 4, education_type: 1, training_type: 1 };
  // Basics and school are filled in, but nothing about the job that is wanted. The person has to
  // enter that part, and it is the part whose calls get lost.
  resumes(service.db).set(1003, {
    resume: { ...basics, id: 8001, user_id: 1003 },
    education_list: [{ ...school, id: 8002, start_time: '2016-09', end_time: '2020-06' }],
    job_history_list: [],
  });
  const page = await app.open('/', 'new-candidate');
  // A string has to be the whole name, so that a short one such as 确定 doesn't find longer labels.
  // Playwright ignores exact for a pattern.
  const button = (name: string | RegExp) => onTop(page).getByRole('button', { name, exact: typeof name === 'string' });
  // Opens the picker of a row and confirms it without turning anything, so the row gets whatever
  // the picker offers at first.
  const takeFirst = async (row: RegExp) => {
    await button(row).tap();
    await page.getByRole('dialog').getByRole('button', { name: '确定' }).tap();
  };
  await button(/^邮箱/).tap();
  await page.getByRole('textbox', { name: '邮箱' }).fill('chen@mail.example');
  await button('确定').tap();

  // Whatever is sent from here on is lost.
  for (const call of ['create', 'save_hope', 'save_description'])
    service.answerAlways(`POST /v3/app/resume/${call}`, { drop: true });
  await button('下一步').tap();
  await takeFirst(/^求职状态/);
  await button(/^期望职位/).tap();
  await button('护师/护士').tap();
  await button('保存').tap();
  await button(/^意向城市/).tap();
  await button('杭州').tap();
  await button('确定').tap();
  await takeFirst(/^期望薪资/);
  await button(/^个人优势/).tap();
  await page.getByRole('textbox').last().fill('会照顾重症病人');
  await button('保存').tap();
  await button('下一步').tap();
  // The stored school appears although the calls before it were dropped: the steps go on without
  // waiting for a successful save.
  await button(/^学校名称 岚城医科大学/).waitFor();
  await button('下一步').tap();
  // Loading the page again before this message could cut off the attempt that the test is about.
  await page.getByText('填写的内容已保留').waitFor();
  app.errors.length = 0;

  // The next day, with a connection.
  service.clear();
  // A full load discards what the page held in memory. What was entered has to come back from
  // somewhere that outlives the page.
  await page.goto(app.server.url);
  // The same button leads on from each step. Waiting for the heading first keeps two taps from
  // landing on one step.
  for (const step of ['1/4', '2/4', '3/4']) {
    await page.getByRole('heading', { name: `创建简历${step}` }).waitFor();
    await button('下一步').tap();
  }
  await button('暂无').tap();
  // The last call is dropped as well, and the home has to open nonetheless. Its content is then
  // checked against the chosen job and city.
  service.answerAlways('POST /v3/app/resume/save_base', { drop: true });
  await button('开启求职之旅').tap();
  await button('首页').waitFor();
  await page.getByText('护师/护士').last().waitFor();
  await page
    .getByText(/^杭州 .+区/)
    .nth(1)
    .waitFor();
  // The connection is there again when the person comes back to the app.
  service.clear();
  // Dispatched by hand, since the page was in sight all the time and the browser has no reason to
  // send the event.
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  // The calls go out some time after the event, so the database is asked until both values are
  // there. The description comes from the first day, before the page was loaded again.
  await expect
    .poll(() => resumes(service.db).get(1003)?.resume)
    .toMatchObject({ description: '会照顾重症病人', initialized: 1 });
  app.errors.length = 0;
});

test('an emptied search offers all jobs again; an answer without a connection is sent when the app is next opened', async () => {
  const { service } = app.server;
  resumes(service.db).set(1003, { resume: { id: 8001, user_id: 1003 }, education_list: [], job_history_list: [] });
  // One load fails, which brings up the button to refresh. The load after it is answered as usual.
  service.answerNext('POST /v3/app/resume/detail', { drop: true });
  const page = await app.open('/register/job_name', 'new-candidate');
  // What is answered before the resume is there would be forgotten.
  await onTop(page).getByRole('button', { name: '刷新' }).tap();
  // A locator is looked up anew at each use, so the same one can be awaited as gone and then as
  // back.
  const department = onTop(page).getByRole('heading', { level: 2 });
  await onTop(page).getByRole('searchbox').fill('护士长');
  await department.waitFor({ state: 'detached' });
  await onTop(page).getByRole('button', { name: '清除' }).tap();
  await department.waitFor();

  service.answerAlways('POST /v3/app/resume/experience/save', { drop: true });
  await onTop(page).getByRole('searchbox').fill('护士长');
  await onTop(page)
    .getByRole('button', { name: /护士长助理/ })
    .first()
    .tap();
  await page.waitForURL('**/job_company');
  // The call has to reach the service before the rules are cleared. Otherwise it could be answered
  // normally, and nothing would be left to send after the reload.
  await expect.poll(() => service.requests.some(({ path }) => path.endsWith('/experience/save'))).toBe(true);
  service.clear();
  await page.goto(app.server.url);
  await expect.poll(() => resumes(service.db).get(1003)?.job_history_list).toMatchObject([{ job_name: '护士长助理' }]);
  app.errors.length = 0;
});

test('the steps wait for the stored resume, and who says that there is no job yet is not led back to the one they began', async () => {
  const { service } = app.server;
  const place = [{ id: 330100, pid: 330000, name: '杭州', level: 2 }];
  // With the wishes filled in as well, the second step can be left with a single tap, straight to
  // the school.
  const hope = {
    job_search_status: 4,
    job_intention_data: place,
    job_area: place,
    job_salary: 0,
    description: '会带教',
  };
  const basics = { real_name: '陈晓雯', sex: 2, birth: '1998-04', identity_type: 2, work_time: '2020-07' };
  const school = { school: '岚城医科大学', profess: '护理学', education: 4, education_type: 1, training_type: 1 };
  resumes(service.db).set(1003, {
    resume: { ...basics, ...hope, id: 8001, user_id: 1003 },
    education_list: [{ ...school, id: 8002, start_time: '2016-09', end_time: '2020-06' }],
    job_history_list: [],
  });
  service.answerNext('POST /v3/app/resume/detail', { drop: true });
  const page = await app.open('/reg/two', 'new-candidate');
  const button = (name: string | RegExp) => onTop(page).getByRole('button', { name, exact: typeof name === 'string' });
  await button('刷新').tap();
  await button('下一步').tap();
  await button(/^学校名称 岚城医科大学/).waitFor();
  await button('下一步').tap();
  // A job is begun with its employer's name and then denied with 暂无. The half-filled entry must
  // not count as an unfinished step when the app is opened again.
  await button(/^单位名称/).tap();
  await onTop(page).getByRole('textbox').fill('岚城仁和医院');
  await button('确定').tap();
  await button('暂无').tap();
  await button('开启求职之旅').waitFor();
  await page.goto(app.server.url);
  // Opening the root leads on to the candidate's home instead of back to the step with the job.
  await page.waitForURL('**/doctor');
  app.errors.length = 0;
});
