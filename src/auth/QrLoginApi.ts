import { api } from '../net/index.ts';
import { RawResultResponse, ScanLoginCheckResponse } from './records.ts';

/** Signs somebody in on the web site, with the code that its page shows. */
export const QrLoginApi = {
  scan: (qrcode: string) => api.post('/v2/qrcode/app_scan', { qrcode }, ScanLoginCheckResponse),
  authorize: (uuid: string) => api.post('/v2/qrcode/app_authorize', { uuid }, RawResultResponse),
};
