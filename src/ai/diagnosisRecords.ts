/*
 * Describes the service's replies about diagnoses: the latest report, a single report, the AI's
 * progress, the resume's time of change and the result of a creation. Each reply wraps its payload
 * in the common envelope, and the fields are read leniently, so an odd value doesn't make the
 * whole reply unreadable.
 */
import { DiagnosisReport, DiagnosisReportResult } from '../records/diagnosis.ts';
import { lenientBool, lenientInt, lenientRecord, lenientText, record } from '../records/index.ts';
import { envelope } from '../records/replies.ts';

/** How far the AI is with its part of a report. */
class DiagnosisAiStatus extends record('DiagnosisAiStatus', {
  ai_status: lenientInt.or(0),
  ai_completed: lenientBool,
  has_ai_analysis: lenientBool,
}) {}

/**
 * A missing time reads as 0 and a missing resume as an empty record, so the time can be read
 * without a null check.
 */
class ChangedResume extends record('ChangedResume', { updated_at: lenientInt.or(0) }) {}
/** When the resume was last changed, in the unit of a report's `created_at`. */
class ResumeStamp extends record('ResumeStamp', { resume: lenientRecord(ChangedResume).or(new ChangedResume()) }) {}

class DiagnosisCreateResult extends record('DiagnosisCreateResult', {
  report: lenientRecord(DiagnosisReport),
  message: lenientText,
}) {}

export class LatestDiagnosisResponse extends envelope(
  'LatestDiagnosisResponse',
  lenientRecord(DiagnosisReportResult),
) {}
export class DiagnosisResponse extends envelope('DiagnosisResponse', lenientRecord(DiagnosisReport)) {}
export class DiagnosisAiStatusResponse extends envelope(
  'DiagnosisAiStatusResponse',
  lenientRecord(DiagnosisAiStatus),
) {}
export class ResumeStampResponse extends envelope('ResumeStampResponse', lenientRecord(ResumeStamp)) {}
export class DiagnosisCreateResponse extends envelope(
  'DiagnosisCreateResponse',
  lenientRecord(DiagnosisCreateResult),
) {}
