import { type Endpoints, refuse, withoutLogin } from './endpoints.ts';
import { people, profileOf } from './people.ts';
import { attachmentsOf, resumes } from './resumes.ts';
import { loginResult } from './sessions.ts';

export const accounts: Endpoints = {
  'POST /v2/login/password_login': withoutLogin(({ db, body }) => {
    if (!body.ticket || !body.randstr) throw refuse(400, '请先完成安全验证');
    const person = people(db).find(({ mobile, email }) => body.account && [mobile, email].includes(body.account));
    if (!person) throw refuse(408, '用户不存在');
    if (!body.password) throw refuse(406, '用户密码不能为空');
    if (body.password !== person.password) throw refuse(409, '用户密码不正确');
    return loginResult(person);
  }),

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
