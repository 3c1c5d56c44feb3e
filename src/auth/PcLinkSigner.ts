import { sha1 } from '@noble/hashes/legacy.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { config } from '../platform/config.ts';

/** Without the letters that look like digits. */
const NONCE_ALPHABET = 'ABCDEFGHIJKLMNPQRSTUVWXYZabcdefghijkmnpqrstuvwxyz0123456789';

/** What the app and the web page for uploads prove to each other with; other requests are signed in another way. */
export const PcLinkSigner = {
  randomNonce: (): string =>
    Array.from({ length: 6 }, () => NONCE_ALPHABET[Math.floor(Math.random() * NONCE_ALPHABET.length)]).join(''),

  sign(entries: Record<string, unknown>): string {
    const signed = Object.keys(entries)
      .sort()
      .map((key) => `${key}=${entries[key]}&`)
      .join('');
    return bytesToHex(sha1(utf8ToBytes(`${signed}key=${config.pcLinkSalt}`))).toUpperCase();
  },
};
