import { api } from '../../net/index.ts';
import { UploadTokenResponse } from '../../records/account.ts';

export const UploadApi = {
  getUploadToken: (key: string) => api.post('/v2/oss/token/public', { key }, UploadTokenResponse),
};
