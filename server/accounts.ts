import { type Endpoints, refuse } from './endpoints.ts';
import { profileOf } from './people.ts';
import { attachmentsOf, resumes } from './resumes.ts';
import { loginResult } from './sessions.ts';

export const accounts: Endpoints = {
  'POST /v2/user/index': ({ db, user }) => ({
    user: profileOf(user),
    resume: resumes(db).get(user.id)?.resume ?? null,
    attachment_list: attachmentsOf(db, user),
    chat: 0,
    interview: 0,
    casting: 0,
    collection: 0,
  }),

  'PUT /v2/user/type': ({ user, body }) => {
    if (body.type !== 1 && body.type !== 2) throw refuse(400, '身份类型不正确');
    user.type = body.type;
    return loginResult(user);
  },
};
