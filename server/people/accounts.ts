/*
 * Serves the signed-in person's own account: the index with its counts, the change of side, the
 * binding of a number, an address or WeChat, and the removal. The handlers change the person
 * object and the shared tables in place, so later requests see the result at once. Refusals are
 * thrown before anything is written to the person or the links.
 */
import { candidateImUid } from '../../src/records/imAccounts.ts';
import { favouriteAnnouncements } from '../announcements/data.ts';
import { talksOf } from '../chats/talks.ts';
import type { Db } from '../http/db.ts';
import { type Call, type Endpoints, refuse } from '../http/endpoints.ts';
import { interviewsOf } from '../interviews/data.ts';
import { applicationsOf, favouriteCompanies, favouriteJobs } from '../jobs/ownLists.ts';
import { attachmentsOf, resumes } from '../resumes/data.ts';
import { completionOf } from '../resumes/resumeCompletion.ts';
import { bindingsOf, linkedAccounts, noticeReaders, wechatName } from './bindings.ts';
import { type Person, people, profileOf } from './data.ts';
import { loginResult } from './sessions.ts';
import { useCode } from './signInCodes.ts';

function bindAccount({ db, user, body }: Call, field: 'mobile' | 'email') {
  const account = `${body[field] ?? ''}`;
  // Throws on a wrong or expired code. A right one is spent here, even if the account then proves
  // to belong to somebody else.
  useCode(db, account, body.code);
  // The person is left out of the search, so binding one's own number again succeeds.
  if (people(db).some((other) => other !== user && other[field] === account))
    throw refuse(400, field === 'mobile' ? '该手机号已绑定其他账号' : '该邮箱已绑定其他账号');
  user[field] = account;
  return true;
}

/** Everything that the candidate's three lists of favourites show. */
const favouritesOf = (db: Db, user: Person) =>
  [...favouriteJobs(db), ...favouriteCompanies(db)].filter(({ user_id }) => user_id === user.id).length +
  (favouriteAnnouncements(db).get(user.id)?.length ?? 0);

/** Nobody can sign in as this person again; the number and the address are free for a new account. */
function forget(db: Db, person: Person): boolean {
  // indexOf compares by identity, so this must be the table's own object: for a copy it gives -1,
  // and splice would take out the last person.
  people(db).splice(people(db).indexOf(person), 1);
  for (const [name, id] of linkedAccounts(db)) if (id === person.id) linkedAccounts(db).delete(name);
  resumes(db).delete(person.id);
  return true;
}

function resumeInShort(db: Db, user: Person) {
  const stored = resumes(db).get(user.id);
  return stored ? { ...stored.resume, perfection: completionOf(stored).score } : null;
}

export const accounts: Endpoints = {
  'POST /v2/user/index': ({ db, user }) => ({
    user: profileOf(user),
    resume: resumeInShort(db, user),
    attachment_list: attachmentsOf(db, user),
    chat: talksOf(db, candidateImUid(user.id)).length,
    interview: interviewsOf(db, user).length,
    casting: applicationsOf(db, user).length,
    collection: favouritesOf(db, user),
  }),

  'PUT /v2/user/type': ({ user, body }) => {
    // The comparison is strict: the text "1" is refused.
    if (body.type !== 1 && body.type !== 2) throw refuse(400, '身份类型不正确');
    user.type = body.type;
    // The messaging account's prefix depends on the type, so the app needs a fresh login result
    // after the change.
    return loginResult(user);
  },

  'GET /v3/user/account/index': ({ db, user }) => bindingsOf(db, user),
  'POST /v2/user/email_bind': (call) => bindAccount(call, 'email'),
  'POST /v2/user/mobile_bind': (call) => bindAccount(call, 'mobile'),

  'POST /v3/user/account/bind_wechat_app': ({ db, user, body }) => {
    const name = wechatName(body.code);
    const owner = linkedAccounts(db).get(name);
    // Linking a name again to the same person passes and changes nothing.
    if (owner !== undefined && owner !== user.id) throw refuse(400, '该微信已绑定其他账号');
    linkedAccounts(db).set(name, user.id);
    return bindingsOf(db, user).wechatapp;
  },
  'DELETE /v3/user/account/unbind_wechat_app': ({ db, user }) => {
    // Huawei names share this map and must stay, hence the test of the prefix.
    for (const [name, id] of linkedAccounts(db))
      if (id === user.id && name.startsWith('wechat-')) linkedAccounts(db).delete(name);
    noticeReaders(db).delete(user.id);
    return true;
  },

  'DELETE /v3/user/account/remove': ({ db, user }) => forget(db, user),
};
