import { sha1 } from '@noble/hashes/legacy.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { config } from '../platform/config.ts';

const isNested = (value: unknown) => typeof value === 'object' && value !== null;

/** Signs the entries that are neither lists nor maps, sorted by key; absent ones count as "null". */
export function requestSignature(body: Record<string, unknown>): string {
  const signed = Object.keys(body)
    .filter((key) => !isNested(body[key]) && body[key] !== undefined)
    .sort()
    .map((key) => `${key}=${body[key]}`)
    .join('&');
  return bytesToHex(sha1(utf8ToBytes(signed + config.signSalt)));
}
