import { config } from '../platform/config.ts';
import { sha1Hex } from '../platform/sha1.ts';

/** Without the letters that look like digits. */
const NONCE_ALPHABET = 'ABCDEFGHIJKLMNPQRSTUVWXYZabcdefghijkmnpqrstuvwxyz0123456789';

/** What the app and the web page for uploads prove to each other with; other requests are signed in another way. */
export const PcLinkSigner = {
  randomNonce: (): string =>
    Array.from({ length: 6 }, () => NONCE_ALPHABET[Math.floor(Math.random() * NONCE_ALPHABET.length)]).join(''),

  async sign(entries: Record<string, unknown>): Promise<string> {
    const signed = Object.keys(entries)
      .sort()
      .map((key) => `${key}=${entries[key]}&`)
      .join('');
    return (await sha1Hex(`${signed}key=${config.pcLinkSalt}`)).toUpperCase();
  },
};
