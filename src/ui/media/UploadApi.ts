/*
 * Asks the server for an upload token for a key and reads the reply as an envelope around a single
 * text.
 */
import { api } from '../../net/index.ts';
import { record, text } from '../../records/index.ts';
import { envelope } from '../../records/replies.ts';

class UploadToken extends record('UploadToken', { token: text }) {}
class UploadTokenResponse extends envelope('UploadTokenResponse', UploadToken) {}

export const UploadApi = {
  getUploadToken: (key: string) => api.post('/v2/oss/token/public', { key }, UploadTokenResponse),
};
