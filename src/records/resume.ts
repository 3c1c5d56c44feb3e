/*
 * Describes the resume as the server sends it: `ResumeDetailResponse` wraps a `ResumeDetail`,
 * which holds the basics, the lists and the single sections as records of their own. Each
 * description passed to `record` decides both the fields of the class and how JSON is read into
 * them. The descriptions are evaluated while the module loads, so a record has to be declared
 * before another one names it. Writing takes the same path back, except that `ResumeDetail` leaves
 * out the diagnosis.
 */
import { DiagnosisReportResult } from './diagnosis.ts';
import { anything, int, jsonInt, list, mapOf, real, text } from './fields.ts';
import { record } from './record.ts';
import { envelope } from './replies.ts';

/** A place as the app stores and sends it; a whole province has `pid` 0 and `level` 1. */
export class RegionNode extends record('RegionNode', { id: int, pid: int, name: text, level: int }) {}

/**
 * Has the same four fields as `RegionNode` but is a record of its own, so either can change
 * without the other.
 */
export class IntentionCategory extends record('IntentionCategory', { id: int, pid: int, name: text, level: int }) {}

/**
 * `job_intention` holds texts and `job_intention_data` holds nodes with ids. Nothing here keeps
 * the two in step, so code that changes one must see to the other.
 */
export class ResumeBasics extends record('ResumeBasics', {
  id: int,
  user_id: int,
  avatar: text,
  real_name: text,
  sex: int,
  birth: text,
  age: int,
  identity_type: int,
  education: int,
  education_label: text,
  service_year: text,
  work_time: text,
  graduation_time: text,
  job_salary: int,
  job_nature: int,
  job_industry: int,
  job_cert: int,
  job_level: int,
  description: text,
  job_area: list(RegionNode),
  area: text,
  registration: text,
  native: text,
  job_intention: list(text),
  job_intention_data: list(IntentionCategory),
  job_intention_text: text,
  job_intention_extra: text,
  training_status: int,
  perfection: int,
  cat_status: int,
  status: int,
  job_search_status: int,
  politics: int,
  marital: int,
  ethnic: text,
  height: int,
  health: int,
  refresh_time: text,
  initialized: int,
}) {}

export class AttachmentFile extends record('AttachmentFile', {
  id: int,
  file_origin_name: text,
  file_name: text,
  file_type: text,
  file_size: text,
  file_path: text,
  status: int,
  create_time: text,
  update_time: text,
}) {}

// Dates are year-month texts such as 2020-09; an open end is the text "至今".

export class ResumeWorkExperience extends record('ResumeWorkExperience', {
  id: int,
  user_id: int,
  company_name: text,
  hospital_level: int,
  category: int,
  department: text,
  job_name: text,
  start_time: text,
  end_time: text,
  /** 1 while the job continues; `end_time` is then "至今". */
  job_end_on: int,
  job_content: text,
  title: int,
  title_start: text,
  title_end: text,
  title_end_on: int,
}) {}

/**
 * `top985` and `top211` read as 0 when they are missing, so they need no null check; other fields,
 * such as `end_time`, become null.
 */
export class ResumeEducation extends record('ResumeEducation', {
  id: int,
  user_id: int,
  school: text,
  top985: int.or(0),
  top211: int.or(0),
  profess: text,
  education: int,
  upgrading: int,
  education_type: int,
  training_type: int,
  diploma: int,
  mentor: text,
  research: text,
  start_time: text,
  end_time: text,
}) {}

/** Like the other two single certificates: without an `id` it counts as not entered. */
export class PractisingCertificate extends record('PractisingCertificate', {
  id: int,
  user_id: int,
  cert: int,
  cert_type: int,
  gain_time: text,
  scope: text,
  area: text,
  created_at: int,
  updated_at: int,
}) {}

/**
 * `gain_time` is a text while `created_at` and `updated_at` are numbers, so the two kinds of time
 * cannot be compared directly. `level` takes its label from `titleLevelOptions`.
 */
export class TitleCertificate extends record('TitleCertificate', {
  id: int,
  user_id: int,
  level: int,
  gain_time: text,
  profess: text,
  created_at: int,
  updated_at: int,
}) {}

/**
 * A resume has at most one of these. `status` is the number that `trainingStatusLabel` turns into
 * words.
 */
export class TrainingCertificate extends record('TrainingCertificate', {
  id: int,
  user_id: int,
  status: int,
  profess: text,
  start_time: text,
  end_time: text,
  created_at: int,
  updated_at: int,
}) {}

/**
 * `language` decides how `cert` is to be read: with 2, a `cert` of 'n1' is looked up among the
 * Japanese certificates. Changing the language alone can therefore leave a `cert` without a label.
 */
export class LanguageCertificate extends record('LanguageCertificate', {
  id: int,
  user_id: int,
  language: int,
  cert: text,
  created_at: int,
  updated_at: int,
}) {}

/**
 * `issue_time` is a number here, unlike the text dates of work and education, and `factor` may
 * have decimals.
 */
export class ResumeThesis extends record('ResumeThesis', {
  id: int,
  user_id: int,
  journal: int,
  title: text,
  content: text,
  author_order: int,
  is_first_author: int,
  factor: real,
  issue_time: int,
  created_at: int,
  updated_at: int,
}) {}

export class ResumePatent extends record('ResumePatent', {
  id: int,
  user_id: int,
  type: int,
  title: text,
  content: text,
}) {}

export class ResearchProject extends record('ResearchProject', {
  id: int,
  user_id: int,
  title: text,
  content: text,
  level: int,
  role: int,
  created_at: int,
  updated_at: int,
}) {}

/**
 * `jsonInt` also takes numbers written as text: '42' becomes 42 and 'x' becomes null. A plain
 * `int` would refuse the whole resume for such a value.
 */
export class ResumeAward extends record('ResumeAward', {
  id: jsonInt,
  user_id: jsonInt,
  name: text,
  gain_time: text,
}) {}

/**
 * `id` names the entry in the list and `company_id` the employer. Unblocking takes `id`.
 */
export class BlockedCompany extends record('BlockedCompany', {
  id: int,
  user_id: int,
  company_id: int,
  company_name: text,
}) {}

/** A section that is one text. */
const ResumeTextSection = (name: string) =>
  record(name, { id: int, user_id: int, content: text, created_at: int, updated_at: int });

export class ResumeMeeting extends ResumeTextSection('ResumeMeeting') {}
/**
 * `ResumeDetail` keeps this section under `professional`, not under a name like that of the class.
 */
export class ResumeSkills extends ResumeTextSection('ResumeSkills') {}

/** A hint for a part that is missing; `key` names the section or field it belongs to. */
class ResumeCompletionItem extends record('ResumeCompletionItem', {
  group: text,
  key: text,
  title: text,
  tips: text,
  level: int,
  score: int,
  label: text,
}) {}

/**
 * `fields` is keyed by section, and a value other than null marks that section as hinted. What the
 * value looks like is left open, so a list such as [1] passes, while a `score` of '80' is refused.
 */
class ResumeCompletion extends record('ResumeCompletion', {
  score: int,
  score_todo: int,
  completion: list(ResumeCompletionItem),
  fields: mapOf(anything),
}) {}

/**
 * Every section may be null, and for a list null is not the same as empty: a missing
 * `job_history_list` is written back as null, an empty `thesis_list` as [].
 */
export class ResumeDetail extends record('ResumeDetail', {
  resume: ResumeBasics,
  job_history_list: list(ResumeWorkExperience),
  education_list: list(ResumeEducation),
  job_cert_data: PractisingCertificate,
  thesis_list: list(ResumeThesis),
  attachment_list: list(AttachmentFile),
  training_cert: TrainingCertificate,
  job_title_cert: TitleCertificate,
  language_cert_list: list(LanguageCertificate),
  meeting: ResumeMeeting,
  professional: ResumeSkills,
  patent_list: list(ResumePatent),
  research_list: list(ResearchProject),
  award_list: list(ResumeAward),
  company_black_list: list(BlockedCompany),
  completion: ResumeCompletion,
  diagnosis: DiagnosisReportResult,
}) {
  /** The diagnosis is the server's own and never goes back to it. */
  override toJson() {
    // The rest pattern collects the other 16 keys in a new object. A resume read from this JSON
    // therefore equals the old one only after its diagnosis is set to null.
    const { diagnosis, ...json } = super.toJson();
    return json;
  }
}

/**
 * `data` can be null, so callers have to check it before they use the resume.
 */
export class ResumeDetailResponse extends envelope('ResumeDetailResponse', ResumeDetail) {}
