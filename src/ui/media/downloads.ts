import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { HttpClient } from '../../net/index.ts';
import { extensionFromContentType } from '../../platform/contentTypes.ts';
import { Files, sanitizeFileName } from '../../platform/files.ts';
import {
  ensureFileExtension,
  fileExtensionFromUrl,
  sniffFileExtension,
  supportedFileExtension,
} from './fileExtensions.ts';
import type { Bytes } from './pictures.ts';

const HEADERS = {
  'user-agent':
    'Mozilla/5.0 (iPhone; CPU iPhone OS 13_2_3 like Mac OS X) AppleWebKit/605.1.15 (KHTML, like Gecko) Version/13.0.3 Mobile/15E148 Safari/604.1',
  accept: '*/*',
  'content-type': 'application/x-www-form-urlencoded',
};

/** For files of any host: it carries nothing of the session. */
const createDownloadClient = () => new HttpClient({ connectTimeout: 66_000, receiveTimeout: 600_000 });

const download = (url: string) =>
  createDownloadClient().send<Bytes>({ method: 'GET', url, headers: HEADERS, expect: 'bytes' });

/**
 * Brings a file to the phone under a name that a person can read, and gives its path. It is fetched once when its
 * kind is known beforehand. Each address has a folder of its own: two people's "简历.pdf" are two files.
 */
export async function downloadFileToCache(url: string, name: string, subFolder: string): Promise<string> {
  const address = bytesToHex(sha256(utf8ToBytes(url))).slice(0, 16);
  const folder = `${await Files.temporaryFolder()}/${sanitizeFileName(subFolder)}/${address}`;
  const pathWith = (extension: string) => `${folder}/${ensureFileExtension(sanitizeFileName(name), extension)}`;

  const known = fileExtensionFromUrl(url) ?? supportedFileExtension(name);
  if (known && (await Files.exists(pathWith(known)))) {
    console.log('文件已下载,直接返回使用');
    return pathWith(known);
  }
  const { data, headers } = await download(url);
  const extension = known ?? extensionFromContentType(headers['content-type']) ?? sniffFileExtension(data) ?? 'dat';
  await Files.write(pathWith(extension), data);
  return pathWith(extension);
}
