import { api } from '../net/index.ts';
import { config } from '../platform/config.ts';
import { type CaptchaResult, RawResultResponse } from './records.ts';

/** That a person has solved the puzzle, as the service wants to be told. */
export const proofOf = ({ ticket, randstr }: CaptchaResult) => ({ ticket, randstr, captcha_id: config.captchaAppId });

export const CaptchaApi = {
  /** A text message, or an e-mail when the account is an address. */
  sendCode: (account: string, captcha: CaptchaResult) =>
    api.post('/v2/captcha/send', { account, ...proofOf(captcha) }, RawResultResponse),
};
