import { cbc } from '@noble/ciphers/aes.js';
import { utf8ToBytes } from '@noble/ciphers/utils.js';
import { fromBase64 } from '../platform/bytes.ts';
import { config } from '../platform/config.ts';

/** The HTML of an announcement; fails when the text was sealed with another key. */
export function decryptContent(content: string): string {
  const { announcementContentKey: key, announcementContentIv: iv } = config;
  return new TextDecoder().decode(cbc(utf8ToBytes(key), utf8ToBytes(iv)).decrypt(fromBase64(content)));
}
