import { api } from '../net/index.ts';
import { FillEditSchemaResponse } from './fillSchema.ts';
import {
  AttachmentFileResponse,
  AttachmentListResponse,
  AttachmentUploadResponse,
  FillConfirmResponse,
  FillDiscardResponse,
  FillParseStatusResponse,
  FillPendingResponse,
  FillSummaryResponse,
} from './records.ts';

export interface ConfirmItem {
  fill_log_id: number | null;
  decision: 'adopt' | 'edit' | 'reject';
  /** The value of a form with one field, or the values by their keys. */
  edited_value?: string | Record<string, string>;
}

const ATTACHMENT = '/v1/candidate/resume/attachment';

export const AttachmentApi = {
  /** With `readIt` the service also looks for what the online resume lacks. */
  uploadAttachment(file: File, readIt: boolean) {
    const form = new FormData();
    form.append('file_name', file.name);
    form.append('auto_fill', readIt ? '1' : '0');
    form.append('file', file);
    return api.post('/v1/candidate/resume/attachments', form, AttachmentUploadResponse);
  },
  /** These two bring the files that there are afterwards. */
  renameAttachment: (id: number, file_origin_name: string) =>
    api.post('/v3/app/resume/attachment/rename', { id, file_origin_name }, AttachmentListResponse),
  deleteAttachment: (id: number) => api.post('/v3/app/resume/attachment/delete', { id }, AttachmentListResponse),
  sendAttachmentByEmail: (id: number | null, email: string) =>
    api.post('/v3/app/resume/attachment/send', { id, email }, AttachmentFileResponse),

  getFillSummary: () => api.get(`${ATTACHMENT}/fill/summary`, null, FillSummaryResponse),
  /** 0 stands for the latest attachment that was read. */
  getFillPending: () => api.get(`${ATTACHMENT}/fill/pending`, { parse_id: 0 }, FillPendingResponse),
  getFillEditSchema: (fill_log_id: number) =>
    api.get(`${ATTACHMENT}/fill/edit-schema`, { fill_log_id }, FillEditSchemaResponse),
  confirmFill: (items: readonly ConfirmItem[]) =>
    api.post(`${ATTACHMENT}/fill/confirm`, { items }, FillConfirmResponse),
  undoFill: (fill_log_id: number) => api.post(`${ATTACHMENT}/fill/undo`, { fill_log_id }, FillParseStatusResponse),
  discardFill: () => api.post(`${ATTACHMENT}/fill/discard`, {}, FillDiscardResponse),
  reparseAttachment: (parseId: number) => api.post(`${ATTACHMENT}/${parseId}/reparse`, null, FillParseStatusResponse),
};
