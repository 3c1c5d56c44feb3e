import { asJsonMap } from '../../records/index.ts';

/** Such an address would run something here, or reach the phone's files, in place of opening an app. */
const NO_APP = /^(https?|javascript|data|blob|about|file|content|intent):/i;

/** What the identity service's page says: there is a result, or the face is to be scanned in an app of its own. */
export type FrameMessage = { type: 'finished' } | { type: 'open'; url: string } | null;

export function readFrameMessage(text: unknown): FrameMessage {
  let message: ReturnType<typeof asJsonMap>;
  try {
    message = asJsonMap(JSON.parse(`${text}`));
  } catch {
    return null;
  }
  const { type, url } = message ?? {};
  if (type === 'finished') return { type };
  const isAppLink = typeof url === 'string' && /^[a-z][a-z\d+.-]*:/i.test(url) && !NO_APP.test(url);
  return type === 'open' && isAppLink ? { type, url } : null;
}
