import { bool, int, text } from './fields.ts';
import { record } from './record.ts';
import { envelope } from './replies.ts';

/** How far the check of a recruiter's identity has come. `status` is "passed" or "failed" once that is known. */
export class FaceVerifyStatus extends record('FaceVerifyStatus', {
  status: text,
  real_name: text,
  /** Its first 6 and last 4 characters. */
  cert_no_masked: text,
  fail_reason: text,
  passed_time: int,
  /** A pass counts for 90 days. */
  valid: bool,
  /** Without the check the company can't be certified. */
  required: bool,
  /** How candidates see the name: 1 in full, otherwise the surname with a title. */
  real_name_display: int,
  display_name: text,
  /** 2 is female. */
  gender: int,
}) {}

/** Where the check takes place. */
class FaceVerifyInitData extends record('FaceVerifyInitData', {
  certify_id: text,
  certify_url: text,
  channel: text,
}) {}

export class FaceVerifyQueryResponse extends envelope('FaceVerifyQueryResponse', FaceVerifyStatus) {}
export class FaceVerifyInitResponse extends envelope('FaceVerifyInitResponse', FaceVerifyInitData) {}
