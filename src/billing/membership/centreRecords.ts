/*
 * Describes two replies of the service, the overview of the member centre and the reminders about
 * applications, and how their JSON is read. The two arrive separately, so one can be missing while
 * the other is shown. Fallbacks are built into the fields: counts become 0, and nested records
 * become empty ones, so that readers can follow a path such as vip.is_vip without checks at each
 * step.
 */
import { asIntOr, asIntOrNull, type Field, jsonInt, lenientList, lenientRecord, record } from '../../records/index.ts';
import { envelope } from '../../records/replies.ts';
import { onlyTrue, unlessFalse } from '../../subjects/jobs/jobInsightRecords.ts';
import { plainText } from '../memberRecords.ts';

const count = jsonInt.or(0);
/**
 * Just true and 1 count; the texts "true" and "1" read as false, and so does a missing field.
 */
const isTruthyFlag: Field<boolean> = { absent: false, read: (json) => json === true || json === 1 };

/**
 * Created without values it describes somebody who is no member: is_vip false and 0 days left.
 */
class MemberAssetsVip extends record('MemberAssetsVip', {
  is_vip: isTruthyFlag,
  vip_type_code: plainText,
  vip_name: plainText,
  end_time: plainText,
  days_left: count,
}) {}

export class MemberBenefitItem extends record('MemberBenefitItem', {
  name: plainText,
  icon: plainText,
  unit: plainText,
  value_text: plainText,
  sub_text: plainText,
  used: count,
}) {}

/** One number for each day; what isn't a number counts as none, so that the days keep their places. */
const countList: Field<readonly number[]> = {
  absent: [],
  // Each entry yields one number: [1, "40", null] becomes 1, 40, 0. Dropping the null instead
  // would move later counts to the wrong day.
  read: (json) =>
    Array.isArray(json)
      ? json.map((entry) => (typeof entry === 'number' ? (asIntOrNull(entry) ?? 0) : asIntOr(entry)))
      : [],
};

/**
 * Carries the name of a day alone; its numbers stand at the same position in view_me and chat.
 */
class ReportDay extends record('ReportDay', { label: plainText }) {}
class ReportTotals extends record('ReportTotals', { view_me: count, chat: count }) {}
export class WeeklyDeliveryReport extends record('WeeklyDeliveryReport', {
  days: lenientList(ReportDay),
  view_me: countList,
  chat: countList,
  totals: lenientRecord(ReportTotals).or(new ReportTotals()),
}) {}

/**
 * The fallback instances are created while the module loads, so their classes must be declared
 * above this one.
 */
export class MemberOverview extends record('MemberOverview', {
  vip: lenientRecord(MemberAssetsVip).or(new MemberAssetsVip()),
  /** How many the membership has; the service may list fewer. */
  privileges: count,
  benefits: lenientList(MemberBenefitItem),
  report: lenientRecord(WeeklyDeliveryReport).or(new WeeklyDeliveryReport()),
}) {}
export class MemberOverviewResponse extends envelope('MemberOverviewResponse', lenientRecord(MemberOverview)) {}

/**
 * The row of both job lists. The totals are fields of their own: a locked reply can report 36
 * applications and list no jobs.
 */
export class WaitingCastingJob extends record('WaitingCastingJob', {
  job_id: count,
  job_title: plainText,
  waited_days: count,
}) {}

/** Applications that wait for their employer. */
export class CastingReminders extends record('CastingReminders', {
  window_days: jsonInt.or(90),
  locked: unlessFalse,
  available: onlyTrue,
  total_castings: count,
  overdue: count,
  overdue_jobs: lenientList(WaitingCastingJob),
  need_follow: count,
  need_follow_jobs: lenientList(WaitingCastingJob),
  same_category_available: count,
}) {}
export class CastingRemindersResponse extends envelope('CastingRemindersResponse', lenientRecord(CastingReminders)) {}
