import { callHost, onHostCall } from './host.ts';

const CHANNEL = 'oneTapLogin';

/** What the carrier answers: 200 brings a token that the service exchanges once for the user of this number. */
export interface OneTapResult {
  status: number;
  process_id?: string;
  token?: string;
  app_id?: string;
  authcode?: string | null;
}

/** What people do on the carrier's own page. */
export type OneTapEvent = { type: 'back' | 'login' | 'switch' | 'disagree' } | { type: 'terms'; checked: boolean };

export const OneTapLogin = {
  init: (appId: string) => callHost(CHANNEL, 'init', { appId }),
  /** Its logs can hold the token. */
  setLogging: (on: boolean) => callHost(CHANNEL, 'setLogging', { on }),
  /** Shows the carrier's page and answers when the person has decided. */
  requestToken: (configuration: object) => callHost<OneTapResult>(CHANNEL, 'requestToken', configuration, 0),
  dismiss: () => callHost(CHANNEL, 'dismiss'),
  /** The returned function ends it. */
  listen: (run: (event: OneTapEvent) => void) => onHostCall(CHANNEL, 'event', (event) => run(event as OneTapEvent)),
};
