import { config } from '../platform/config.ts';
import { sha1Hex } from '../platform/sha1.ts';
import { asStringOrEmpty } from '../records/index.ts';
import { randomLetters } from './randomLetters.ts';

/** What the app and the web page for uploads prove to each other with; other requests are signed in another way. */
export const PcLinkSigner = {
  randomNonce: (): string => randomLetters(6),

  async sign(entries: Record<string, unknown>): Promise<string> {
    const signed = Object.keys(entries)
      .sort()
      .map((key) => `${key}=${asStringOrEmpty(entries[key])}&`)
      .join('');
    return (await sha1Hex(`${signed}key=${config.pcLinkSalt}`)).toUpperCase();
  },
};
