import { randomUUID } from 'node:crypto';
import { emailPattern } from '../../src/records/patterns.ts';
import { type Db, table } from '../http/db.ts';
import { type Endpoints, type Fields, refuse } from '../http/endpoints.ts';
import { files as stored } from '../http/files.ts';
import { CDN_URL } from '../http/settings.ts';
import { timeText } from '../kit/time.ts';
import type { Person } from '../people/data.ts';
import { ownResume } from './data.ts';
import { startParse } from './parsing.ts';

const MOST = 4;
const LARGEST = 10 * 1024 * 1024;
const KINDS = ['pdf', 'doc', 'docx', 'jpg', 'jpeg', 'png'];

/** The resumes that were sent by e-mail. */
export const sentMails = table((): { to: string; file: string }[] => []);

let nextId = 3410;

const sizeText = (size: number) =>
  size < 1024 * 1024 ? `${Math.ceil(size / 1024)}KB` : `${(size / 1024 / 1024).toFixed(1)}MB`;

/** Keeps a file as one of the person's resumes, whichever way it came. */
export function keepAttachment(db: Db, user: Person, name: string, bytes: Buffer): Fields {
  const resume = ownResume(db, user);
  const own: Fields[] = (resume.attachment_list ??= []);
  const file_type = name.includes('.') ? name.split('.').at(-1)!.toLowerCase() : '';
  if (!KINDS.includes(file_type)) throw refuse(400, '仅支持PDF、DOC、DOCX、JPG、PNG格式');
  if (bytes.length > LARGEST) throw refuse(400, '文件大小不能超过10M');
  if (own.length >= MOST) throw refuse(400, `最多可上传${MOST}份附件简历`);
  const id = nextId++;
  const file_name = `resume-${id}.${file_type}`;
  const key = `attachment/${randomUUID()}/${file_name}`;
  stored(db).set(key, bytes);
  const create_time = timeText(Date.now());
  const file = {
    ...{ id, file_origin_name: name, file_name, file_type, file_size: sizeText(bytes.length) },
    ...{ file_path: CDN_URL + key, status: 1, create_time, update_time: create_time },
  };
  own.unshift(file);
  return file;
}

function ownFile(db: Db, user: Person, id: unknown): Fields {
  const file = ownResume(db, user).attachment_list?.find((one: Fields) => one.id === id);
  if (!file) throw refuse(404, '该附件已删除');
  return file;
}

export const attachmentEndpoints: Endpoints = {
  'POST /v1/candidate/resume/attachments': async ({ db, user, body, files }) => {
    const [file] = files;
    if (!file) throw refuse(400, '请选择文件');
    const name = `${body.file_name || file.name}`;
    const bytes = Buffer.from(await file.arrayBuffer());
    const { id } = keepAttachment(db, user, name, bytes);
    const parse = body.auto_fill === '1' ? startParse(db, user, id, name, bytes) : {};
    return { attachment_id: id, ...parse };
  },

  'POST /v3/app/resume/attachment/rename': ({ db, user, body }) => {
    const file = ownFile(db, user, body.id);
    if (!body.file_origin_name) throw refuse(400, '简历名称不能为空');
    Object.assign(file, { file_origin_name: body.file_origin_name, update_time: timeText(Date.now()) });
    return ownResume(db, user).attachment_list;
  },

  'POST /v3/app/resume/attachment/delete': ({ db, user, body }) => {
    const file = ownFile(db, user, body.id);
    const resume = ownResume(db, user);
    resume.attachment_list = resume.attachment_list.filter((one: Fields) => one !== file);
    return resume.attachment_list;
  },

  'POST /v3/app/resume/attachment/send': ({ db, user, body }) => {
    const file = ownFile(db, user, body.id);
    if (!emailPattern.test(body.email)) throw refuse(400, '请输入正确的邮箱');
    sentMails(db).push({ to: body.email, file: file.file_origin_name });
    return file;
  },
};
