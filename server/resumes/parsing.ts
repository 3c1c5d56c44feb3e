import { type Db, table } from '../http/db.ts';
import type { Fields } from '../http/endpoints.ts';
import { seconds } from '../kit/time.ts';
import { NURSE, type Person } from '../people/data.ts';
import { ownResume, resumes, settle } from './data.ts';
import { type Finding, findingsFor, storedValue } from './findings.ts';

export const Parsing = { running: 1, done: 2, failed: 4, noResume: 6, unsupported: 7 } as const;
export const statusTexts = { 1: '解析中', 2: '解析完成', 4: '解析失败', 6: '未识别为简历', 7: '暂不支持该格式' };
export const decisionTexts = {
  waiting: '待确认',
  adopt: '已采用',
  edit: '编辑后采用',
  reject: '已忽略',
  auto: '自动补充',
};

export interface Log {
  id: number;
  finding: Finding;
  decision: keyof typeof decisionTexts;
  decidedAt: number;
  /** What was adopted, and what stood there before; nothing did when it added an entry. */
  adopted?: { values: Fields; before: Fields | null; entryId?: number };
}

export interface Parse {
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
  const [userId, attachmentId] = [NURSE, 3401];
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
export function parsesOf(db: Db, user: Person): Parse[] {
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

/** Forms hand over texts; a choice is stored as the value that it stands for. */
const valueFor = ({ options, ...field }: Fields, text: unknown) =>
  options?.find(({ value }: Fields) => `${value}` === `${text}`)?.value ?? text ?? storedValue(field);

export function adopt(resume: Fields, log: Log, decision: Log['decision'], entered: Fields): void {
  const { section, fields } = log.finding;
  const values = Object.fromEntries(fields.map((field) => [field.key, valueFor(field, entered[field.key])]));
  log.decision = decision;
  log.decidedAt = seconds();
  if (section === 'resume') {
    const before = Object.fromEntries(Object.keys(values).map((key) => [key, resume.resume[key]]));
    Object.assign(resume.resume, values);
    log.adopted = { values, before };
  } else {
    const entryId = nextId++;
    const lasts = values.end_time === '至今' ? 1 : 0;
    const language = section === 'language_cert_list' ? { language: 1 } : {};
    const entry = { ...values, ...language, id: entryId, user_id: resume.resume.user_id };
    (resume[section] ??= []).unshift(section === 'job_history_list' ? { ...entry, job_end_on: lasts } : entry);
    log.adopted = { values, before: null, entryId };
  }
  settle(resume);
}

export function takeBack(resume: Fields, { finding: { section }, adopted }: Log): void {
  if (adopted?.before) Object.assign(resume.resume, adopted.before);
  else resume[section] = resume[section].filter(({ id }: Fields) => id !== adopted?.entryId);
  settle(resume);
}
