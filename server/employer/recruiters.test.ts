/*
 * Follows recruiters and candidates through whole errands over the real routes: hiding from an
 * employer, searching and keeping resumes, joining a company, moving an address and counting
 * applications. One server is started for all of them, so what one test changes is still there for
 * the next. Phones play the people, and the database is touched directly just once, to skip the
 * face check.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { startServer } from '../http/main.ts';
import { seconds } from '../kit/time.ts';
import { NEW_EMPLOYER } from '../people/data.ts';
import { createPhone } from '../testing/testing.ts';
import { checks } from './verification.ts';

let server: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  server = await startServer();
});
afterAll(() => server.close());

type Phone = ReturnType<typeof createPhone>;
const EMERGENCY_JOB = 5002;
/**
 * Gives the data part of the answer alone; whether the call was refused is not looked at here.
 */
const ask = async (phone: Phone, method: string, path: string, fields = {}) =>
  (await phone.call(method, path, fields)).json.data;
const names = (list: { real_name: string }[]) => list.map(({ real_name }) => real_name);

test('whoever hides from an employer by the name on its pages meets it nowhere', async () => {
  const [nurse, recruiter] = [createPhone(server, 'candidate'), createPhone(server, 'employer')];
  // Looks from both sides at once: how many the recruiter's search finds, whether the nurse is
  // among the visitors, and whether she finds the employer's jobs.
  const meet = async () => {
    const found = await ask(recruiter, 'POST', '/v3/company/resume/index', {
      job_id: EMERGENCY_JOB,
      keywords: '林晓雨',
    });
    const visitors = await ask(recruiter, 'POST', '/v3/history/company/view_me/index');
    const { list: jobs } = await ask(nurse, 'GET', '/v3/jobs?keywords=仁和医院');
    return [names(found.list).length, names(visitors.list).includes('林晓雨'), jobs.length > 0];
  };
  // The visit comes before the first look, which expects her among the visitors.
  await ask(nurse, 'GET', `/v3/jobs/${EMERGENCY_JOB}`);
  expect(await meet()).toEqual([1, true, true]);
  // She blocks the employer by name, not by id, and all three views have to follow.
  await ask(nurse, 'POST', '/v3/app/resume/company_black/save', { company_name: '仁和医院' });
  expect(await meet()).toEqual([0, false, false]);
});

test('a new nurse is found by her degree, stands first among the newest, and is in no list once she has left', async () => {
  const [nurse, recruiter] = [createPhone(server, 'new-candidate'), createPhone(server, 'employer')];
  const save = (path: string, fields: object) => ask(nurse, 'POST', `/v3/app/resume/${path}`, fields);
  await save('create', { real_name: '苏禾', sex: 2, birth: '2003-05', identity_type: 1 });
  await save('education/save', { school: '东篱医学院', education: 4 });
  // The lower degree is saved last, so the search for "4" below has to find her by a degree other
  // than the latest entry.
  await save('education/save', { school: '云溪卫校', education: 2 });
  await save('save_hope', { job_intention: '10079', job_area: '330100', job_search_status: 4, job_salary: 4 });
  const asked = { job_id: EMERGENCY_JOB, education: '4', new: 1 };
  // Taking the first entry is what checks that she stands at the front.
  const [found] = (await ask(recruiter, 'POST', '/v3/company/resume/index', asked)).list;
  expect(found.real_name).toBe('苏禾');

  await ask(recruiter, 'POST', '/v3/company/resume/view', { id: found.id });
  await ask(recruiter, 'POST', '/v3/collection/company/resume/collect', { resume_id: found.id });
  const isKept = async (list: string) =>
    JSON.stringify((await ask(recruiter, 'POST', list)).list).includes(found.real_name);
  const lists = ['/v3/history/company/view_resume/index', '/v3/collection/company/resume/index'];
  // Both lists must hold her before she leaves, or their being without her afterwards would prove
  // nothing.
  expect(await Promise.all(lists.map(isKept))).toEqual([true, true]);
  await ask(nurse, 'DELETE', '/v3/user/account/remove');
  expect(await Promise.all(lists.map(isKept))).toEqual([false, false]);
});

test("a new recruiter begins with the employer's own address and no figures, and invites in their own name", async () => {
  const recruiter = createPhone(server, 'new-employer');
  const identity = { real_name: '许青', cert_no_masked: '', gender: 2 };
  // A passed check is put straight into the table, since joining a company refuses people who are
  // not verified. The key is free to choose, because the check is looked up by its user here.
  checks(server.service.db).set('passed', {
    userId: NEW_EMPLOYER,
    status: 'passed',
    ...identity,
    passed_time: seconds(),
  });
  const card = { company_id: 9001, avatar: 'a.png', post: '护士长' };
  await ask(recruiter, 'POST', '/v1/employer/company-user/create', card);
  const { list: addresses } = await ask(recruiter, 'GET', '/v3/company/addresses');
  expect(addresses).toMatchObject([{ id: 9001, company_id: 9001, is_default: 1 }]);
  const { list: jobs } = await ask(recruiter, 'GET', '/v3/company/jobs/all_online');
  // The invitation below uses the first of these jobs, so there has to be one.
  expect(jobs.length).toBeGreaterThan(0);
  const { series } = await ask(recruiter, 'GET', '/v1/company/analytics/dashboard/trend');
  const figures = series.flatMap(({ metrics }: { metrics: object }) => Object.values(metrics));
  // Comparing sets asks two things: there are figures, and each of them is 0.
  expect(new Set(figures)).toEqual(new Set([0]));

  // The job is a colleague's.
  const { id } = await ask(recruiter, 'POST', '/v3/company/interview/create', {
    ...{ job_id: jobs[0].id, resume_id: 2001, address: '行政楼', interview_time: '2099-01-05 09:30:00' },
    ...{ contact_name: '许青', contact_tel: '13800000004' },
  });
  const nurse = createPhone(server, 'candidate');
  const { hr } = await ask(nurse, 'POST', '/v3/doctor/interview/detail', { id });
  const chat = await ask(nurse, 'GET', `/v1/candidate/im/chat/detail?company_user_id=${hr.id}`);
  // The invitation carries the person who sent it, although the job belongs to a colleague, and
  // the chat with that person opens on the same job.
  expect([hr.id, chat.job?.job_id]).toEqual([NEW_EMPLOYER, jobs[0].id]);
});

test("a job stays where it is when the company's usual place moves, and when something else about it changes", async () => {
  const recruiter = createPhone(server, 'employer');
  // Reads the address twice, from the job's own page and from the list of online jobs, as the two
  // must agree with their earlier state.
  const placeOf = async () => {
    const { address, job } = await ask(recruiter, 'GET', `/v3/company/jobs/${EMERGENCY_JOB}`);
    const { list } = await ask(recruiter, 'GET', '/v3/company/jobs/all_online');
    const listed = list.find(({ id }: { id: number }) => id === EMERGENCY_JOB);
    return { address, job, details: [address.detail, listed.detail] };
  };
  const { details: before } = await placeOf();
  // The new address becomes the default, so a job that merely followed the company's usual place
  // would move with it.
  const moved = { province_id: 330000, city_id: 330100, area_id: 330110, is_default: 1, detail: '揽月路2号新院区' };
  await ask(recruiter, 'POST', '/v3/company/addresses', moved);
  const { address, job, details } = await placeOf();
  expect(details).toEqual(before);

  // Saving joins the category lists into text and so needs arrays; they are given anew, while the
  // address id is the one the job already has.
  const kept = { ...job, category_ids: [10079], category_labels: ['护师/护士'], address_id: address.id };
  await ask(recruiter, 'PUT', `/v1/employer/jobs/${EMERGENCY_JOB}`, { ...kept, quantity: 9 });
  const after = await placeOf();
  // The 9 shows that the edit was stored, so the unchanged addresses are not just the result of a
  // refused request.
  expect([after.job.quantity, ...after.details]).toEqual([9, ...before]);
});

test('a job counts those whose applications its recruiter can open', async () => {
  const recruiter = createPhone(server, 'employer');
  const { job } = await ask(recruiter, 'GET', `/v3/company/jobs/${EMERGENCY_JOB}`);
  // The page is made large so that the received applications fit on it; they come grouped by day
  // and are flattened before counting.
  const received = { job_id: EMERGENCY_JOB, page_size: 100 };
  const { list: days } = await ask(recruiter, 'POST', '/v3/company/casting/date', received);
  expect(job.resume_all).toBe(days.flatMap(({ list }: { list: object[] }) => list).length);
});
