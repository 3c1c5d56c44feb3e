/** What must never be read in a log: ways in, and what proves who someone is. */
const SECRET =
  /^(x-tracking-token|.*token|.*password|pass|pwd|sign|.*_sig|sig|.*code|captcha.*|ticket|.*ticket|randstr|.*secret|authorization|cookie|id_?card.*|id_?no|cert_?no|identity.*no|.*openid|.*unionid|nonce|signature|gen_?auth.*)$/i;

/** Codes of these names say what happened or where, not who may enter. */
const HARMLESS = /^(code|status_?code|error_?code|post_?code|area_?code|city_?code)$/i;

/** A list repeats its few names hundreds of times, also in the reply that the first screen waits for. */
const judged = new Map<string, boolean>();
function isSecret(key: string): boolean {
  const known = judged.get(key);
  if (known !== undefined) return known;
  const secret = SECRET.test(key);
  if (judged.size < 2000) judged.set(key, secret);
  return secret;
}

/** Bodies are full of people's names and numbers: a released app's log tells what was asked, and not about whom. */
export const LOGS_BODIES = !import.meta.env.PROD;

const hide = (value: unknown) => (value === null || value === undefined || value === '' ? value : '***');

/** The one gate before every log line of the HTTP layer: a copy in which secrets are starred out, at any depth. */
export function masked(value: unknown, inReply = false): unknown {
  if (Array.isArray(value)) return value.map((entry) => masked(entry, inReply));
  if (typeof value === 'string') return maskedText(value, inReply);
  if (typeof value !== 'object' || value === null) return value;
  if (value instanceof FormData) return masked(Object.fromEntries(value), inReply);
  if (ArrayBuffer.isView(value) || value instanceof Blob) return `[${value.constructor.name}]`;
  const source = 'toJson' in value ? (value as { toJson(): object }).toJson() : value;
  return Object.fromEntries(
    Object.entries(source).map(([key, entry]) => {
      if (!isSecret(key)) return [key, masked(entry, inReply)];
      const harmless = HARMLESS.test(key) && (inReply || key !== 'code') && typeof entry !== 'object';
      return [key, harmless ? entry : hide(entry)];
    }),
  );
}

/** Texts may be JSON of their own, or an address with a token in its query. */
function maskedText(text: string, inReply: boolean): string {
  if (/^\s*[{[]/.test(text)) {
    try {
      return JSON.stringify(masked(JSON.parse(text), inReply));
    } catch {
      return text;
    }
  }
  return text.replace(/([?&]([\w-]+)=)([^&#\s]+)/g, (whole, start: string, key: string) =>
    isSecret(key) ? `${start}***` : whole,
  );
}
