import { config } from '../platform/config.ts';
import { sha1Hex } from '../platform/sha1.ts';

const isNested = (value: unknown) => typeof value === 'object' && value !== null;

/** Signs the entries that are neither lists nor maps, sorted by key; absent ones count as "null". */
export function requestSignature(body: Record<string, unknown>): Promise<string> {
  const signed = Object.keys(body)
    .filter((key) => !isNested(body[key]) && body[key] !== undefined)
    .sort()
    .map((key) => `${key}=${body[key]}`)
    .join('&');
  return sha1Hex(signed + config.signSalt);
}
