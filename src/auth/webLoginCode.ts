import { config } from '../platform/config.ts';

/** Codes of our own web site are addresses on its host; any other code would sign somebody in elsewhere, or nowhere. */
export function isWebLoginCode(text: string): boolean {
  try {
    const { protocol, host, username } = new URL(text);
    return protocol === 'https:' && host === config.webHost && !username;
  } catch {
    return false;
  }
}
