import type { Db } from '../http/db.ts';
import { type Endpoints, type Fields, refuse } from '../http/endpoints.ts';
import { seconds } from '../kit/time.ts';
import type { Person } from '../people/data.ts';
import { ownResume } from './data.ts';
import { storedValue } from './findings.ts';
import { adopt, decisionTexts, type Log, type Parse, Parsing, parsesOf, statusTexts, takeBack } from './parsing.ts';

const waiting = (parse: Parse | undefined) => parse?.logs.filter(({ decision }) => decision === 'waiting') ?? [];

const shownValues = (fields: Fields[], values: Fields) =>
  fields
    .map(({ key, options }) => options?.find(({ value }: Fields) => value === values[key])?.label ?? values[key])
    .filter(Boolean)
    .join(' · ');

function shownLog(resume: Fields, log: Log): Fields {
  const { module, module_text, field_text, section, fields, evidence } = log.finding;
  const isUpdate = section === 'resume';
  const key = fields[0]!.key;
  const suggested = log.adopted?.values ?? Object.fromEntries(fields.map((field) => [field.key, storedValue(field)]));
  const old = isUpdate ? `${(log.adopted?.before ?? resume.resume)[key] ?? ''}` : '';
  return {
    ...{ fill_log_id: log.id, module, module_text, field_path: `${section}.${key}`, field_text },
    ...{ action: isUpdate ? 'update' : 'insert', action_text: isUpdate ? '更新' : '新增' },
    ...{ old_value: old, new_value: isUpdate ? `${suggested[key]}` : JSON.stringify(suggested) },
    // Of a job the app knows itself what matters.
    ...{ old_display: old, new_display: module === 'experience' ? '' : shownValues(fields, suggested) },
    ...{ evidence, decision: Object.keys(decisionTexts).indexOf(log.decision) },
    ...{ decision_text: decisionTexts[log.decision], target_entity_id: log.adopted?.entryId ?? 0 },
    ...{ decided_at: log.decidedAt, apply_time: log.adopted ? log.decidedAt : 0, create_time: seconds() },
  };
}

const statusOf = ({ id, status }: Parse) => ({ parse_id: id, status, status_text: statusTexts[status] });

function ownLog(db: Db, user: Person, id: unknown): Log {
  const log = parsesOf(db, user)
    .flatMap(({ logs }) => logs)
    .find((one) => one.id === Number(id));
  if (!log) throw refuse(404, '该建议已失效');
  return log;
}

export const fillEndpoints: Endpoints = {
  'GET /v1/candidate/resume/attachment/fill/summary': ({ db, user }) => {
    const own = parsesOf(db, user);
    return {
      pending_count: waiting(own.at(-1)).length,
      parses: own.map((parse) => ({
        ...statusOf(parse),
        ...{ attachment_id: parse.attachmentId, doc_type: 'resume', error: '', retry_count: parse.retries },
        ...{ pending_count: waiting(parse).length, create_time: parse.since },
      })),
    };
  },

  'GET /v1/candidate/resume/attachment/fill/pending': ({ db, user }) => {
    const parse = parsesOf(db, user).at(-1);
    if (!parse) return null;
    const resume = ownResume(db, user);
    return {
      ...statusOf(parse),
      items: waiting(parse).map((log) => shownLog(resume, log)),
      applied: parse.logs.filter(({ adopted }) => adopted).map((log) => shownLog(resume, log)),
    };
  },

  'POST /v1/candidate/resume/attachment/fill/confirm': ({ db, user, body }) => {
    const resume = ownResume(db, user);
    const open = waiting(parsesOf(db, user).at(-1));
    let applied = 0;
    for (const { fill_log_id, decision, edited_value } of body.items ?? []) {
      const log = open.find(({ id }) => id === fill_log_id);
      if (!log || !['adopt', 'edit', 'reject'].includes(decision)) continue;
      if (decision === 'reject') {
        log.decision = 'reject';
        continue;
      }
      const [first] = log.finding.fields;
      const isMap = typeof edited_value === 'object' && edited_value !== null;
      const entered = isMap ? edited_value : { [first!.key]: edited_value ?? '' };
      adopt(resume, log, decision, decision === 'edit' ? entered : {});
      applied++;
    }
    return { applied };
  },

  'POST /v1/candidate/resume/attachment/fill/undo': ({ db, user, body }) => {
    const log = ownLog(db, user, body.fill_log_id);
    if (!log.adopted) throw refuse(400, '该项尚未补充到简历');
    takeBack(ownResume(db, user), log);
    log.adopted = undefined;
    log.decision = 'waiting';
    const parse = parsesOf(db, user).find(({ logs }) => logs.includes(log));
    return parse && statusOf(parse);
  },

  'GET /v1/candidate/resume/attachment/fill/edit-schema': ({ db, user, query }) => {
    const { id, finding } = ownLog(db, user, query.fill_log_id);
    const { module, module_text, field_text: title, fields } = finding;
    return { fill_log_id: id, module, module_text, title, fields };
  },

  'POST /v1/candidate/resume/attachment/fill/discard': ({ db, user }) => {
    const open = waiting(parsesOf(db, user).at(-1));
    for (const log of open) log.decision = 'reject';
    return { discarded: open.length };
  },

  'POST /v1/candidate/resume/attachment/:id/reparse': ({ db, user, params }) => {
    const parse = parsesOf(db, user).find(({ id }) => id === Number(params.id));
    if (!parse) throw refuse(404, '没有可重新解析的附件');
    Object.assign(parse, { status: Parsing.running, since: seconds(), retries: parse.retries + 1 });
    return statusOf(parse);
  },
};
