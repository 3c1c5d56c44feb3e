import { createHash } from 'node:crypto';
import { SIGN_SALT } from './settings.ts';

/** The body's plain entries by name, then the salt; lists and maps are left out. */
export function signature(body: Record<string, unknown>, salt = SIGN_SALT): string {
  const entries = Object.keys(body)
    .filter((key) => key !== 'sign' && (body[key] === null || typeof body[key] !== 'object'))
    .sort()
    .map((key) => `${key}=${body[key]}`);
  return createHash('sha1')
    .update(entries.join('&') + salt)
    .digest('hex');
}
