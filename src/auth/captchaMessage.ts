import { asJsonMap, asStringOrEmpty } from '../records/index.ts';
import { CaptchaResult } from './records.ts';

/** What the captcha's web page says: how its loading goes, or how the check ended; null is "not passed". */
type CaptchaMessage = { event: unknown; detail: string | null } | { result: CaptchaResult | null };

const textOf = (value: unknown) => (value === undefined || value === null ? null : asStringOrEmpty(value));

export function readCaptchaMessage(text: unknown): CaptchaMessage {
  let message: ReturnType<typeof asJsonMap>;
  try {
    message = asJsonMap(JSON.parse(asStringOrEmpty(text)));
  } catch {
    message = null;
  }
  if (message?.type === 'status') return { event: message.event, detail: textOf(message.detail) };
  const ticket = textOf(message?.ticket);
  const randstr = textOf(message?.randstr);
  const passed = message?.ret === 0 && ticket && randstr !== null;
  return { result: passed ? new CaptchaResult({ ticket, randstr }) : null };
}
