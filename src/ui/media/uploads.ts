import { md5 } from '@noble/hashes/legacy.js';
import { bytesToHex, concatBytes, randomBytes, utf8ToBytes } from '@noble/hashes/utils.js';
import { ApiError, AskerGoneError, rememberSession } from '../../net/index.ts';
import { config } from '../../platform/config.ts';
import { AndroidDeviceInfoCache } from '../../platform/device.ts';
import { Files } from '../../platform/files.ts';
import { UploadClient } from '../../platform/objectStorage.ts';
import type { Bytes } from './pictures.ts';
import { UploadApi } from './UploadApi.ts';

/** What a file is known by once it is stored. */
interface StoredFile {
  key: string;
  /** Its public address. */
  url: string;
}

/** Whatever the reason: the person can only try again. */
class NotStoredError extends ApiError {
  readonly code = 0;
  readonly message = '上传失败，请重试';
}

/** Files that are begun in the same millisecond are still two. */
async function makeObjectKey(folder: string, extension: string): Promise<string> {
  const { fingerprint } = await AndroidDeviceInfoCache.get();
  const now = new Date();
  const digest = bytesToHex(md5(concatBytes(utf8ToBytes(`${fingerprint}${now.getTime()}`), randomBytes(16))));
  return `${folder}/${now.getFullYear()}/${now.getMonth() + 1}/${now.getDate()}/${digest}.${extension}`;
}

/** Lets its bearer store one file under this key. */
async function fetchUploadToken(key: string): Promise<string> {
  const { data } = await UploadApi.getUploadToken(key);
  if (!data?.token) throw new Error('no token');
  return data.token;
}

async function store(folder: string, extension: string, file: Blob): Promise<StoredFile> {
  const isSameSession = rememberSession();
  try {
    const wanted = await makeObjectKey(folder, extension);
    const token = await fetchUploadToken(wanted);
    const { key } = await UploadClient.putFile(file, token, { key: wanted, partSize: 4, partsAtOnce: 5 });
    if (isSameSession()) return { key, url: config.imageUrl + key };
  } catch (failure) {
    console.log(`上传失败：${failure}`);
    if (isSameSession()) throw new NotStoredError();
  }
  throw new AskerGoneError();
}

/** Stores a local file, unchanged. */
export async function uploadToObjectStorage(folder: string, path: string): Promise<StoredFile> {
  const name = path.split('/').at(-1) ?? '';
  const extension = name.includes('.') ? name.slice(name.lastIndexOf('.') + 1) : 'dat';
  return store(folder, extension, await Files.read(path));
}

export const ImageUploader = {
  /** Stores a picture that the app has made itself. */
  uploadImageBytes: (bytes: Bytes, folder: string): Promise<StoredFile> =>
    store(folder, 'png', new Blob([bytes], { type: 'image/png' })),
};
