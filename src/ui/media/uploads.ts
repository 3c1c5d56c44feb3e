import { md5 } from '@noble/hashes/legacy.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { api } from '../../net/index.ts';
import { config } from '../../platform/config.ts';
import { AndroidDeviceInfoCache } from '../../platform/device.ts';
import { Files, type PickOptions } from '../../platform/files.ts';
import { UploadClient } from '../../platform/objectStorage.ts';
import { envelope, UploadToken } from '../../records/account.ts';
import { PermissionHelper } from '../PermissionHelper.tsx';
import { hideLoading, showCenterToast, showToast } from '../toast.tsx';
import type { Bytes } from './pictures.ts';

export class UploadTokenResponse extends envelope('UploadTokenResponse', UploadToken) {}

export const UploadApi = {
  getUploadToken: (key: string) => api.post('/v2/oss/token/public', { key }, UploadTokenResponse),
};

/** Lets its bearer store one file under this key; empty when the service gives none. */
export async function fetchUploadToken(key: string): Promise<string> {
  try {
    const { status, data } = await UploadApi.getUploadToken(key);
    return status === 200 ? (data?.token ?? '') : '';
  } catch {
    return '';
  }
}

async function makeObjectKey(folder: string, extension: string): Promise<string> {
  const { fingerprint } = await AndroidDeviceInfoCache.get();
  const now = new Date();
  const digest = bytesToHex(md5(utf8ToBytes(`${fingerprint}${now.getTime()}`)));
  return `${folder}/${now.getFullYear()}/${now.getMonth() + 1}/${now.getDate()}/${digest}.${extension}`;
}

/** Told of a stored file: its key, its public address, and its local path, which is empty for bytes. */
export type OnUploaded = (key: string, url: string, path: string) => void;

/** Gives the key of the stored file. Null when it could not be stored; the person has been told so. */
async function store(folder: string, extension: string, read: () => Blob | Promise<Blob>): Promise<string | null> {
  let put: () => Promise<{ key: string }>;
  try {
    const [key, file] = await Promise.all([makeObjectKey(folder, extension), read()]);
    const token = await fetchUploadToken(key);
    put = async () => {
      if (!token) throw new Error('no token');
      return UploadClient.putFile(file, token, { key, partSize: 4, partsAtOnce: 5 });
    };
  } catch (failure) {
    hideLoading();
    showCenterToast((failure as Error).message);
    return null;
  }
  try {
    return (await put()).key;
  } catch (failure) {
    console.log(`上传失败：${failure}`);
    showToast('上传失败，请重试');
    return null;
  }
}

const urlOf = (key: string) => config.imageUrl + key;

/** Stores a local file, unchanged; false when it could not be stored. */
export async function uploadToObjectStorage(folder: string, path: string, onUploaded: OnUploaded): Promise<boolean> {
  const name = path.split('/').at(-1) ?? '';
  const extension = name.includes('.') ? name.slice(name.lastIndexOf('.') + 1) : 'dat';
  const key = await store(folder, extension, () => Files.read(path));
  if (key === null) return false;
  showToast('上传成功!');
  onUploaded(key, urlOf(key), path);
  return true;
}

/** Stores pictures that the app has made itself. */
export class ImageUploader {
  async uploadImageBytes(bytes: Bytes, folder: string, onUploaded: OnUploaded): Promise<boolean> {
    const key = await store(folder, 'png', () => new Blob([bytes], { type: 'image/png' }));
    if (key === null) return false;
    onUploaded(key, urlOf(key), '');
    return true;
  }
  /** A photo of a certificate, from the gallery or taken now, goes up as it is. */
  pickAndUploadCertificate(from: 'gallery' | 'camera', onUploaded: OnUploaded): Promise<void> {
    const pick = () => this.uploadCertificate(from, onUploaded);
    return from === 'gallery' ? PermissionHelper.requestGallery(pick) : PermissionHelper.requestCamera(pick);
  }

  private async uploadCertificate(from: PickOptions['from'], onUploaded: OnUploaded): Promise<void> {
    const [picked] = await Files.pick({ from });
    if (picked) await uploadToObjectStorage('certificate', picked.path, onUploaded);
  }
}

/** The address of a picture of the app's own making; null when it could not be stored, which the person has been told. */
export async function storePicture(picture: Bytes, folder: string): Promise<string | null> {
  let address: string | null = null;
  await new ImageUploader().uploadImageBytes(picture, folder, (_, url) => {
    address = url;
  });
  return address;
}
