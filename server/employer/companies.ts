import { employerImUid } from '../../src/records/imAccounts.ts';
import { talksOf } from '../chats/talks.ts';
import type { Endpoints } from '../http/endpoints.ts';
import { interviewsOf } from '../interviews/data.ts';
import { bindingsOf } from '../people/bindings.ts';
import { profileOf } from '../people/data.ts';
import { isComplete, ownWorkplace, type Workplace } from './data.ts';
import { applicationsTo, keptResumes } from './deeds.ts';

const countByStatus = (jobs: Workplace['jobs']) =>
  jobs &&
  [...new Set(jobs.map(({ status }) => status))].map((status) => ({
    status,
    count: jobs.filter((job) => job.status === status).length,
  }));

export const companies: Endpoints = {
  'POST /v3/app/mycompany/index': ({ db, user }) => {
    const workplace = ownWorkplace(db, user);
    return {
      user: profileOf(user),
      company: workplace.company,
      company_auth: workplace.certification,
      chat: talksOf(db, employerImUid(user.id)).length,
      casting: applicationsTo(db, workplace.company).length,
      interview: interviewsOf(db, user).length,
      collection: keptResumes(db, user).length,
      album_list: workplace.albums,
      job: countByStatus(workplace.jobs),
      complete: isComplete(workplace.company),
      mp: bindingsOf(db, user).mp,
    };
  },
};
