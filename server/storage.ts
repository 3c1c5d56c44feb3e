import { randomUUID } from 'node:crypto';
import { extname } from 'node:path';
import { table } from './db.ts';
import { type Endpoints, refuse, reply, withoutSignature } from './endpoints.ts';

const TYPES: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json; charset=utf-8',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.jpeg': 'image/jpeg',
  '.gif': 'image/gif',
  '.webp': 'image/webp',
  '.ico': 'image/x-icon',
  '.woff2': 'font/woff2',
  '.wasm': 'application/wasm',
  '.txt': 'text/plain; charset=utf-8',
  '.pdf': 'application/pdf',
  '.doc': 'application/msword',
  '.docx': 'application/vnd.openxmlformats-officedocument.wordprocessingml.document',
  '.apk': 'application/vnd.android.package-archive',
};
export const typeOf = (name: string) => TYPES[extname(name).toLowerCase()] ?? 'application/octet-stream';

/** Stored files by their object key. */
export const files = table(() => new Map<string, Buffer>());
const uploadKeys = table(() => new Map<string, string>());

export const storage: Endpoints = {
  'POST /v2/oss/token/public': ({ db, body }) => {
    if (typeof body.key !== 'string' || !body.key) throw refuse(400, '缺少文件名');
    const token = randomUUID();
    uploadKeys(db).set(token, body.key);
    return { token };
  },

  /** The token in the "authorization" header lets its bearer store one file under one key. */
  'PUT /upload/*': withoutSignature(({ db, params, headers, bytes }) => {
    const key = params.rest ?? '';
    const token = headers.authorization?.replace(/^UploadToken /, '') ?? '';
    if (uploadKeys(db).get(token) !== key) return reply({ error: 'bad token' }, { httpStatus: 401 });
    files(db).set(key, bytes);
    return reply({ key });
  }),

  'GET /cdn/*': withoutSignature(({ db, params }) => {
    const key = params.rest ?? '';
    const file = files(db).get(key);
    return file
      ? reply(file, { headers: { 'content-type': typeOf(key) } })
      : reply({ error: 'no such file' }, { httpStatus: 404 });
  }),
};
