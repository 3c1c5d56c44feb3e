import { type Call, type Endpoints, type Fields, type Handler, refuse } from '../http/endpoints.ts';
import { areasOf } from '../kit/places.ts';
import { seconds, timeText } from '../kit/time.ts';
import { ownResume, resumes, settle } from './data.ts';
import { positionsOf } from './positions.ts';
import { completionOf } from './resumeCompletion.ts';

const MOST_BLOCKED = 5;

let nextId = 9001;

/** Takes over the fields of the base record that the body names; who it belongs to is not the phone's to say. */
function saveBasics({ db, user, body }: Call): Fields {
  const { resume } = ownResume(db, user);
  const { id: _, user_id: __, ...changes } = body;
  Object.assign(resume, changes);
  if (changes.avatar) user.avatar = changes.avatar;
  if (changes.real_name) Object.assign(user, { real_name: changes.real_name, username: changes.real_name });
  return resume;
}

/** The first answers of a new candidate begin their resume, whichever way they registered. */
function createWith(call: Call): Fields {
  const { db, user } = call;
  if (!resumes(db).has(user.id)) {
    resumes(db).set(user.id, {
      resume: {
        ...{ id: nextId++, user_id: user.id, avatar: user.avatar, cat_status: 0, status: 1, initialized: 0 },
        create_time: timeText(Date.now()),
      },
      job_history_list: [],
      education_list: [],
      thesis_list: [],
      attachment_list: [],
      language_cert_list: [],
      patent_list: [],
      research_list: [],
      award_list: [],
      company_black_list: [],
    });
  }
  return saveBasics(call);
}

/** An entry without an id, or with 0, is new. The owner's whole list comes back. */
function saveEntry(list: Fields[], entry: Fields, user_id: number): Fields[] {
  const known = entry.id ? list.find(({ id }) => id === entry.id) : undefined;
  if (entry.id && !known) throw refuse(404, '该记录已删除');
  const dates = { created_at: known?.created_at ?? seconds(), updated_at: seconds() };
  if (known) Object.assign(known, entry, dates);
  else list.unshift({ ...entry, ...dates, id: nextId++, user_id });
  return list;
}

const listSection = (key: string): { save: Handler; saveAll: Handler; delete: Handler } => ({
  save: ({ db, user, body }) => saveEntry((ownResume(db, user)[key] ??= []), body, user.id),
  saveAll: ({ db, user, body }) => {
    const entries: Fields[] = Object.values(body).find(Array.isArray) ?? [];
    const resume = ownResume(db, user);
    resume[key] = entries.map((entry) => ({ ...entry, id: entry.id || nextId++, user_id: user.id }));
    return resume[key];
  },
  delete: ({ db, user, body }) => {
    const resume = ownResume(db, user);
    const left = (resume[key] ?? []).filter(({ id }: Fields) => id !== Number(body.id));
    if (left.length === (resume[key] ?? []).length) throw refuse(404, '该记录已删除');
    resume[key] = left;
    return left;
  },
});

/** A section of which there is one. */
const saveSection =
  (key: string): Handler =>
  ({ db, user, body }) => {
    const resume = ownResume(db, user);
    const old = resume[key];
    const dates = { created_at: old?.created_at ?? seconds(), updated_at: seconds() };
    resume[key] = { ...old, ...body, ...dates, id: old?.id ?? nextId++, user_id: user.id };
    return resume[key];
  };

/**
 * Whoever registers and names their employer is hidden from it, as the page promises. A corrected name takes the place
 * of the first one.
 */
function hideFromEmployer(owner: Fields, { id, company_name }: Fields): void {
  if (owner.resume.initialized || !company_name) return;
  const blocked: Fields[] = (owner.company_black_list ??= []);
  const known = blocked.find((one) => one.experience_id === id);
  if (known) known.company_name = company_name;
  else if (blocked.length < MOST_BLOCKED && !blocked.some((one) => one.company_name === company_name))
    blocked.push({ id: nextId++, user_id: owner.resume.user_id, company_name, experience_id: id });
}

const education = listSection('education_list');
const experience = listSection('job_history_list');
const patents = listSection('patent_list');
const research = listSection('research_list');
const theses = listSection('thesis_list');
const awards = listSection('award_list');
const blocked = listSection('company_black_list');

const saves: Record<`POST /v3/app/resume/${string}`, Handler> = {
  'POST /v3/app/resume/create': createWith,

  'POST /v3/app/resume/save_base': createWith,
  'POST /v3/app/resume/save_identity': saveBasics,
  'POST /v3/app/resume/save_description': saveBasics,
  'POST /v3/app/resume/save_privacy': (call) => {
    if (![0, 1].includes(call.body.cat_status)) throw refuse(400, '请选择简历公开状态');
    return saveBasics(call);
  },
  'POST /v3/app/resume/save_hope': (call) => {
    const { job_intention, job_area, ...rest } = call.body;
    const positions = positionsOf(job_intention);
    const changes = {
      ...rest,
      job_intention: positions.map(({ id }) => `${id}`),
      job_intention_data: positions,
      job_intention_text: positions.map(({ name }) => name).join(','),
      job_area: areasOf(job_area),
    };
    return saveBasics({ ...call, body: changes });
  },

  'POST /v3/app/resume/save_meeting': saveSection('meeting'),
  'POST /v3/app/resume/save_professional': saveSection('professional'),
  'POST /v3/app/resume/save_job_cert': saveSection('job_cert_data'),
  'POST /v3/app/resume/save_job_title_cert': saveSection('job_title_cert'),
  'POST /v3/app/resume/save_training_cert': (call) => {
    ownResume(call.db, call.user).resume.training_status = call.body.status;
    return saveSection('training_cert')(call);
  },
  'POST /v3/app/resume/save_language_cert_list': listSection('language_cert_list').saveAll,

  'POST /v3/app/resume/education/save': education.save,
  'POST /v3/app/resume/education/save_list': education.saveAll,
  'POST /v3/app/resume/education/delete': education.delete,
  'POST /v3/app/resume/experience/save': (call) => {
    const jobs = experience.save(call) as Fields[];
    hideFromEmployer(ownResume(call.db, call.user), jobs.find(({ id }) => id === call.body.id) ?? jobs[0]!);
    return jobs;
  },
  'POST /v3/app/resume/experience/save_list': experience.saveAll,
  'POST /v3/app/resume/experience/delete': experience.delete,
  'POST /v3/app/resume/patent/save': patents.save,
  'POST /v3/app/resume/patent/delete': patents.delete,
  'POST /v3/app/resume/research/save': research.save,
  'POST /v3/app/resume/research/delete': research.delete,
  'POST /v3/app/resume/thesis/save': (call) =>
    theses.save({ ...call, body: { ...call.body, is_first_author: call.body.author_order === 1 ? 1 : 0 } }),
  'POST /v3/app/resume/thesis/delete': theses.delete,
  'POST /v3/app/resume/award/save': awards.save,
  'POST /v3/app/resume/award/delete': awards.delete,

  'POST /v3/app/resume/company_black/save': (call) => {
    const list: Fields[] = ownResume(call.db, call.user).company_black_list ?? [];
    const { company_name } = call.body;
    if (!company_name) throw refuse(400, '请填写单位名称');
    if (list.some((one) => one.company_name === company_name)) throw refuse(400, '该单位已屏蔽');
    if (list.length >= MOST_BLOCKED) throw refuse(400, `最多可添加${MOST_BLOCKED}个屏蔽单位`);
    return blocked.save(call);
  },
  'POST /v3/app/resume/company_black/delete': blocked.delete,
};

/** Whatever was saved, the resume follows. */
const settled =
  (save: Handler): Handler =>
  (call) => {
    const saved = save(call);
    settle(ownResume(call.db, call.user));
    return saved;
  };

export const resumeEndpoints: Endpoints = {
  'POST /v3/app/resume/detail': ({ db, user }) => {
    const resume = ownResume(db, user);
    const completion = completionOf(resume);
    resume.resume.perfection = completion.score;
    return { ...resume, completion };
  },
  ...Object.fromEntries(Object.entries(saves).map(([route, save]) => [route, settled(save)])),
};
