import { int, list, record, text } from '../records/index.ts';
import { envelope } from '../records/replies.ts';
import { AttachmentFile } from '../records/resume.ts';

/** Reading an attachment; until it has ended its status is absent, 0 or 1. */
export class AttachmentParseJob extends record('AttachmentParseJob', {
  parse_id: int,
  attachment_id: int,
  status: int,
  status_text: text,
  doc_type: text,
  error: text,
  retry_count: int,
  pending_count: int,
  create_time: int,
}) {}

class FillSummary extends record('FillSummary', {
  /** Suggestions that wait for a decision. */
  pending_count: int,
  parses: list(AttachmentParseJob).or([]),
}) {}

/** One thing that an attachment says and the online resume doesn't. */
export class FillLog extends record('FillLog', {
  fill_log_id: int,
  module: text,
  module_text: text,
  field_path: text,
  field_text: text,
  /** "update" changes a value, "insert" adds an entry. */
  action: text,
  action_text: text,
  /** Raw values may be JSON texts; those to show may be missing. */
  old_value: text,
  new_value: text,
  old_display: text,
  new_display: text,
  evidence: text,
  decision: int,
  decision_text: text,
  target_entity_id: int,
  decided_at: int,
  apply_time: int,
  create_time: int,
}) {}

/** What the latest attachment was read to say. */
export class FillPending extends record('FillPending', {
  parse_id: int,
  status: int,
  status_text: text,
  items: list(FillLog).or([]),
  applied: list(FillLog).or([]),
}) {}

class FillConfirmResult extends record('FillConfirmResult', { applied: int }) {}
class FillDiscardResult extends record('FillDiscardResult', { discarded: int }) {}
class FillParseStatus extends record('FillParseStatus', { parse_id: int, status: int, status_text: text }) {}
class AttachmentUploadResult extends record('AttachmentUploadResult', {
  attachment_id: int,
  parse_id: int,
  parse_status: int,
  parse_status_text: text,
}) {}

export class FillSummaryResponse extends envelope('FillSummaryResponse', FillSummary) {}
export class FillPendingResponse extends envelope('FillPendingResponse', FillPending) {}
export class FillConfirmResponse extends envelope('FillConfirmResponse', FillConfirmResult) {}
export class FillDiscardResponse extends envelope('FillDiscardResponse', FillDiscardResult) {}
export class FillParseStatusResponse extends envelope('FillParseStatusResponse', FillParseStatus) {}
export class AttachmentListResponse extends envelope('AttachmentListResponse', list(AttachmentFile)) {}
export class AttachmentFileResponse extends envelope('AttachmentFileResponse', AttachmentFile) {}
export class AttachmentUploadResponse extends envelope('AttachmentUploadResponse', AttachmentUploadResult) {}
