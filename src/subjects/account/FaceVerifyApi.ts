import { api } from '../../net/index.ts';
import { FaceVerifyInitResponse, FaceVerifyQueryResponse } from '../../records/faceVerify.ts';
import { BoolResultResponse } from '../../records/replies.ts';

export const FaceVerifyApi = {
  getStatus: () => api.get('/v1/employer/face-verify/status', null, FaceVerifyQueryResponse),
  initialize: (real_name: string, cert_no: string) =>
    api.post('/v1/employer/face-verify/initialize', { real_name, cert_no, channel: 'pc' }, FaceVerifyInitResponse),
  query: (certify_id: string) => api.post('/v1/employer/face-verify/query', { certify_id }, FaceVerifyQueryResponse),
  setNameDisplay: (display: number) =>
    api.post('/v1/employer/face-verify/name-display', { display }, BoolResultResponse),
};
