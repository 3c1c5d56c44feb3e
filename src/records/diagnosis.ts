/*
 * Turns the server's JSON for a scored diagnosis into nested records. Reading starts at
 * DiagnosisReportResult, whose report is null when the server sends no object for it. Inside a
 * report the sections fall back to empty records instead, so they can be read without a null
 * check; ai.analysis is the exception. The fields are lenient: a missing or unusable value becomes
 * a default and doesn't fail the whole report.
 */
import {
  later,
  lenientBool,
  lenientInt,
  lenientList,
  lenientReal,
  lenientRecord,
  lenientText,
  lenientTexts,
} from './fields.ts';
import { asJsonMap } from './lenient.ts';
import { type Field, record } from './record.ts';

/** One thing the candidate can do to raise the score; actions nest to any depth. */
export class DiagnosisAction extends record('DiagnosisAction', {
  title: lenientText,
  tip: lenientText,
  text: lenientText,
  score_gain: lenientReal,
  module: lenientText,
  module_name: lenientText,
  field: lenientText,
  items: lenientList(later((): { fromJson(json: unknown): DiagnosisAction } => DiagnosisAction)),
}) {}

/**
 * An empty one reads as 0 out of 150: max_score alone has a default other than zero or empty.
 */
class DiagnosisReportMeta extends record('DiagnosisReportMeta', {
  report_id: lenientInt.or(0),
  total_score: lenientInt.or(0),
  max_score: lenientInt.or(150),
  percentage: lenientReal,
  health_level: lenientText,
  one_line_summary: lenientText,
  competitiveness_tags: lenientTexts,
  normalized_score: lenientReal,
  user_tier: lenientText,
  user_tier_key: lenientText,
}) {}

class DiagnosisSummary extends record('DiagnosisSummary', {
  strengths: lenientTexts,
  suggestions: lenientList(DiagnosisAction),
}) {}

export class DiagnosisDimension extends record('DiagnosisDimension', {
  dimension_key: lenientText,
  dimension_name: lenientText,
  score: lenientReal,
  max_score: lenientReal,
  percentage: lenientReal,
}) {}

/**
 * A group that is missing becomes an empty list, so each can be walked without a check.
 */
class DiagnosisActionGroups extends record('DiagnosisActionGroups', {
  urgent: lenientList(DiagnosisAction),
  recommended: lenientList(DiagnosisAction),
  enhancement: lenientList(DiagnosisAction),
}) {}

export class DiagnosisAiContent extends record('DiagnosisAiContent', {
  potential_assessment: lenientText,
  personalized_advice: lenientText,
  one_line_summary: lenientText,
  industry_insights: lenientText,
  ai_suggestions: lenientList(DiagnosisAction),
}) {}

/**
 * analysis stays null until the server sends an object for it. Status 0 may also mean that no
 * status came.
 */
class DiagnosisAiAnalysis extends record('DiagnosisAiAnalysis', {
  status: lenientInt.or(0),
  started_at: lenientInt.or(0),
  completed_at: lenientInt.or(0),
  error_message: lenientText,
  analysis: lenientRecord(DiagnosisAiContent),
}) {}

/** The server keys the dimensions by name and may leave that name out of the dimension itself. */
const dimensionsByKey: Field<Readonly<Record<string, DiagnosisDimension>>> = {
  absent: {},
  read: (json) =>
    Object.fromEntries(
      Object.entries(asJsonMap(json) ?? {}).flatMap(([key, value]) => {
        // An entry that is no object is dropped together with its key.
        const dimension = asJsonMap(value);
        // The key goes in first, so a dimension_key inside the value overrides it. {"skills":
        // {"score": 8}} gives a dimension with key "skills" and score 8. The double brackets keep
        // the pair whole, because flatMap removes one level.
        return dimension ? [[key, DiagnosisDimension.fromJson({ dimension_key: key, ...dimension })]] : [];
      }),
    ),
};

/**
 * The defaults are built once, when this class is defined, so their classes must stand above it.
 * Reports that lack a section share that one instance, which therefore must not be changed in
 * place.
 */
export class DiagnosisReport extends record('DiagnosisReport', {
  report_meta: lenientRecord(DiagnosisReportMeta).or(new DiagnosisReportMeta()),
  summary: lenientRecord(DiagnosisSummary).or(new DiagnosisSummary()),
  dimensions: dimensionsByKey,
  actions: lenientRecord(DiagnosisActionGroups).or(new DiagnosisActionGroups()),
  ai: lenientRecord(DiagnosisAiAnalysis).or(new DiagnosisAiAnalysis()),
  created_at: lenientInt.or(0),
  created_at_text: lenientText,
}) {}

export class DiagnosisReportResult extends record('DiagnosisReportResult', {
  report: lenientRecord(DiagnosisReport),
  has_report: lenientBool,
}) {
  constructor(values: { report?: DiagnosisReport | null; has_report?: boolean } = {}) {
    // A report that is there makes the flag true even where false was passed, which ?? would have
    // let through. True without a report stays true.
    super({ ...values, has_report: values.has_report || Boolean(values.report) });
  }

  /** A diagnosis that was fetched again is a new one, whatever it says. */
  override equals(other: unknown) {
    return other === this;
  }
}
