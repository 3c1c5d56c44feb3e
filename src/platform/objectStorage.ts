import { config } from './config.ts';
import { sendOnWire } from './http.ts';

interface PutOptions {
  /** Where the file will stand; the token is for this key only. */
  key: string;
  /** In MiB: smaller files go in one request, larger ones in parts of this size. */
  partSize: number;
  partsAtOnce: number;
}

const MIB = 1024 * 1024;
const PART_TIME = 300_000;

/** Puts files into the public store. */
export const UploadClient = {
  /** Gives the key that the store reports. */
  async putFile(file: Blob, token: string, options: PutOptions): Promise<{ key: string }> {
    const call = caller(options.key, token);
    const partSize = options.partSize * MIB;
    if (file.size < partSize) return call('PUT', '', file);

    const { uploadId } = await call<{ uploadId: string }>('POST', '?uploads');
    const count = Math.ceil(file.size / partSize);
    let next = 0;
    const sendParts = async () => {
      while (next < count) {
        const part = next++;
        const piece = file.slice(part * partSize, (part + 1) * partSize);
        await call('PUT', `?uploadId=${uploadId}&part=${part}`, piece);
      }
    };
    await Promise.all(Array.from({ length: options.partsAtOnce }, sendParts));
    return call('POST', `?uploadId=${uploadId}&parts=${count}`);
  },
};

const caller = (key: string, token: string) =>
  async function call<T = { key: string }>(method: string, search: string, body: Blob | null = null): Promise<T> {
    const path = key.split('/').map(encodeURIComponent).join('/');
    const reply = await sendOnWire({
      method,
      url: `https://${config.uploadHost}/${path}${search}`,
      headers: { authorization: `UploadToken ${token}`, 'content-type': 'application/octet-stream' },
      body,
      connectTimeout: 30_000,
      receiveTimeout: PART_TIME,
    });
    if (reply.status !== 200) throw new Error(`the store answered ${reply.status} ${reply.reason}`);
    return reply.body.json();
  };
