import { randomUUID } from 'node:crypto';
import { table } from './db.ts';
import { type Call, type Endpoints, refuse, reply, withoutLogin, withoutSignature } from './endpoints.ts';
import { files, typeOf } from './files.ts';

const uploadKeys = table(() => new Map<string, string>());
/** Large files on their way, by the id of the upload. */
const parts = table(() => new Map<string, { key: string; parts: Map<number, Buffer> }>());

type Upload = Pick<Call, 'db' | 'params' | 'headers' | 'query' | 'bytes'>;

/** The token in the "authorization" header lets its bearer store one file under one key. */
const forBearer = (store: (upload: Upload, key: string) => unknown) =>
  withoutSignature((upload) => {
    const { db, params, headers } = upload;
    const key = params.rest ?? '';
    const token = headers.authorization?.replace(/^UploadToken /, '') ?? '';
    return uploadKeys(db).get(token) === key ? store(upload, key) : reply({ error: 'bad token' }, { httpStatus: 401 });
  });

const startedUpload = ({ db, query }: Upload, key: string) => {
  const upload = parts(db).get(query.uploadId ?? '');
  return upload?.key === key ? upload : null;
};
const noSuchUpload = () => reply({ error: 'no such upload' }, { httpStatus: 404 });

export const storage: Endpoints = {
  /** Also for the pictures of a report by somebody who isn't signed in. */
  'POST /v2/oss/token/public': withoutLogin(({ db, body }) => {
    if (typeof body.key !== 'string' || !body.key) throw refuse(400, '缺少文件名');
    const token = randomUUID();
    uploadKeys(db).set(token, body.key);
    return { token };
  }),

  'PUT /upload/*': forBearer((upload, key) => {
    if (upload.query.uploadId === undefined) {
      files(upload.db).set(key, upload.bytes);
      return reply({ key });
    }
    const started = startedUpload(upload, key);
    if (!started) return noSuchUpload();
    started.parts.set(Number(upload.query.part), upload.bytes);
    return reply({});
  }),

  /** "?uploads" begins a file that comes in parts; "?uploadId=…&parts=…" puts them together. */
  'POST /upload/*': forBearer((upload, key) => {
    if (upload.query.uploads !== undefined) {
      const uploadId = randomUUID();
      parts(upload.db).set(uploadId, { key, parts: new Map() });
      return reply({ uploadId });
    }
    const started = startedUpload(upload, key);
    if (!started) return noSuchUpload();
    const all = [...started.parts].sort(([one], [other]) => one - other).map(([, bytes]) => bytes);
    if (all.length !== Number(upload.query.parts)) return reply({ error: 'parts are missing' }, { httpStatus: 400 });
    files(upload.db).set(key, Buffer.concat(all));
    parts(upload.db).delete(upload.query.uploadId ?? '');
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
