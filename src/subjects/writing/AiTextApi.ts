import { api } from '../../net/index.ts';
import { AiGenerateResponse, AiQuotaResponse } from '../../records/writing.ts';

interface GenerateBody {
  content_type: string;
  action: string;
  content: string;
  max_length: number;
  trace_id: string;
}

/** Rewrites texts of the resume, a few times a day. */
export const AiTextApi = {
  fetchQuota: () => api.get('/v1/candidate/ai/quota', null, AiQuotaResponse),
  generate: (body: GenerateBody, signal?: AbortSignal) =>
    api.post('/v1/candidate/ai/content/generate', body, AiGenerateResponse, { signal }),
};

export const isSuccess = ({ code, status }: { code: number | null; status: number | null }): boolean =>
  code === 200 || status === 200;
