import { seconds } from '../kit/time.ts';
import { type Db, table } from '../http/db.ts';
import { type Endpoints, type Fields, refuse } from '../http/endpoints.ts';
import { type Finding, findingsFor, storedValue } from './findings.ts';
import type { Person } from '../people/data.ts';
import { ownResume, resumes } from './resumes.ts';

const Parsing = { running: 1, done: 2, failed: 4, noResume: 6, unsupported: 7 } as const;
const statusTexts = { 1: '解析中', 2: '解析完成', 4: '解析失败', 6: '未识别为简历', 7: '暂不支持该格式' };
const decisionTexts = { waiting: '待确认', adopt: '已采用', edit: '编辑后采用', reject: '已忽略', auto: '自动补充' };

interface Log {
  id: number;
  finding: Finding;
  decision: keyof typeof decisionTexts;
  decidedAt: number;
  /** What was adopted, and what stood there before; nothing did when it added an entry. */
  adopted?: { values: Fields; before: Fields | null; entryId?: number };
}

interface Parse {
  id: number;
  userId: number;
  attachmentId: number;
  since: number;
  retries: number;
  status: (typeof Parsing)[keyof typeof Parsing];
  /** What reading the file will come to. */
  outcome: Parse['status'];
  logs: Log[];
}

/** How long a document is read, in seconds. */
export const reading = table(() => ({ seconds: 12 }));
let nextId = 70_001;

const logOf = (finding: Finding): Log => ({ id: nextId++, finding, decision: 'waiting', decidedAt: 0 });

const parses = table((db): Parse[] => {
  const [userId, attachmentId] = [1001, 3401];
  const resume = resumes(db).get(userId);
  const logs = resume ? findingsFor(resume).map(logOf) : [];
  const { done } = Parsing;
  return [
    { id: nextId++, userId, attachmentId, since: seconds() - 93_600, retries: 0, status: done, outcome: done, logs },
  ];
});

/** What the first bytes and the name of a file say of it. */
function outcomeOf(name: string, bytes: Buffer): Parse['outcome'] {
  const extension = name.split('.').at(-1)?.toLowerCase() ?? '';
  if (extension === 'doc') return Parsing.unsupported;
  const starts: Record<string, string> = {
    pdf: '255044',
    docx: '504b03',
    png: '89504e',
    jpg: 'ffd8ff',
    jpeg: 'ffd8ff',
  };
  if (bytes.subarray(0, 3).toString('hex') !== starts[extension]) return Parsing.failed;
  return /证书|发票|合同/.test(name) ? Parsing.noResume : Parsing.done;
}

export function startParse(db: Db, { id: userId }: Person, attachmentId: number, name: string, bytes: Buffer): Fields {
  const outcome = outcomeOf(name, bytes);
  const parse: Parse = {
    ...{ id: nextId++, userId, attachmentId, since: seconds(), retries: 0 },
    ...{ status: Parsing.running, outcome, logs: [] },
  };
  parses(db).push(parse);
  return { parse_id: parse.id, parse_status: parse.status, parse_status_text: statusTexts[parse.status] };
}

/** Documents are read while nobody looks; what the resume lacks altogether goes into it without a question. */
function parsesOf(db: Db, user: Person): Parse[] {
  const own = parses(db).filter(({ userId }) => userId === user.id);
  for (const parse of own) {
    if (parse.status !== Parsing.running || seconds() < parse.since + reading(db).seconds) continue;
    parse.status = parse.outcome;
    if (parse.status !== Parsing.done) continue;
    const resume = ownResume(db, user);
    parse.logs = findingsFor(resume).map(logOf);
    for (const log of parse.logs) if (isMissing(resume, log.finding)) adopt(resume, log, 'auto', {});
  }
  return own;
}

const isMissing = (resume: Fields, { section, fields }: Finding) =>
  section === 'resume' ? fields.every(({ key }) => !resume.resume[key]) : !resume[section]?.length;

const waiting = (parse: Parse | undefined) => parse?.logs.filter(({ decision }) => decision === 'waiting') ?? [];

/** Forms hand over texts; a choice is stored as the value that it stands for. */
const valueFor = ({ options, ...field }: Fields, text: unknown) =>
  options?.find(({ value }: Fields) => `${value}` === `${text}`)?.value ?? text ?? storedValue(field);

function adopt(resume: Fields, log: Log, decision: Log['decision'], entered: Fields): void {
  const { section, fields } = log.finding;
  const values = Object.fromEntries(fields.map((field) => [field.key, valueFor(field, entered[field.key])]));
  log.decision = decision;
  log.decidedAt = seconds();
  if (section === 'resume') {
    const before = Object.fromEntries(Object.keys(values).map((key) => [key, resume.resume[key]]));
    Object.assign(resume.resume, values);
    log.adopted = { values, before };
    return;
  }
  const entryId = nextId++;
  const lasts = values.end_time === '至今' ? 1 : 0;
  const language = section === 'language_cert_list' ? { language: 1 } : {};
  const entry = { ...values, ...language, id: entryId, user_id: resume.resume.user_id };
  (resume[section] ??= []).unshift(section === 'job_history_list' ? { ...entry, job_end_on: lasts } : entry);
  log.adopted = { values, before: null, entryId };
}

function takeBack(resume: Fields, { finding: { section }, adopted }: Log): void {
  if (adopted?.before) Object.assign(resume.resume, adopted.before);
  else resume[section] = resume[section].filter(({ id }: Fields) => id !== adopted?.entryId);
}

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
