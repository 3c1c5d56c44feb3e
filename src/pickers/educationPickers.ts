/*
 * Writes and edits the degree and the form of study of a `ResumeEducation`, which stores values
 * where the user sees labels. Each picker opens at the labels of the stored values, turns the
 * chosen labels back into values and passes them to `change` in one call. The text functions join
 * the same labels with a slash.
 */
import { joined } from '../records/joined.ts';
import {
  bachelorKindLabel,
  bachelorKindOptions,
  degreeLabel,
  degreeOptions,
  educationDegreeTree,
  educationLevelLabel,
  educationLevelOptions,
  enrolmentTypeLabel,
  enrolmentTypeOptions,
  studyFormLabel,
  studyFormOptions,
  studyFormTree,
  valueOfLabel,
} from '../records/options.ts';
import type { ResumeEducation } from '../records/resume.ts';
import { type Branches, showLinkedColumnPicker, treeOf } from './optionPickers.ts';

/**
 * Gets just the fields that a picker covers; `upgrading` becomes null where the label has no
 * value.
 */
type Change = (changes: Partial<ResumeEducation>) => void;

/**
 * Levels above this one show a degree: 5 adds the degree to the level, 4 also the bachelor's kind,
 * 3 neither.
 */
const COLLEGE = 3;
const BACHELOR = 4;

/** The level, the degree that came with it, and how a bachelor got there. */
export const degreeText = ({ education, diploma, upgrading }: ResumeEducation): string =>
  joined(
    ' / ',
    educationLevelLabel(education),
    (education ?? 0) > COLLEGE && degreeLabel(diploma),
    education === BACHELOR && bachelorKindLabel(upgrading),
  );

/** Another tree than the usual one leaves out levels that don't count. */
export const pickDegree = (
  { education, diploma, upgrading }: ResumeEducation,
  change: Change,
  tree: Branches = educationDegreeTree,
) =>
  showLinkedColumnPicker(
    ['学历', '学位', '类型'],
    treeOf(tree),
    ([level = '', degree = '', kind = '']) =>
      change({
        education: valueOfLabel(educationLevelOptions, level),
        diploma: valueOfLabel(degreeOptions, degree),
        upgrading: valueOfLabel(bachelorKindOptions, kind) ?? null,
      }),
    [educationLevelLabel(education), degreeLabel(diploma), bachelorKindLabel(upgrading)],
  );

/**
 * Passes on both labels whatever the values are, unlike `degreeText`, which goes by the level.
 */
export const studyFormText = ({ education_type, training_type }: ResumeEducation): string =>
  joined(' / ', studyFormLabel(education_type), enrolmentTypeLabel(training_type));

export const pickStudyForm = ({ education_type, training_type }: ResumeEducation, change: Change) =>
  showLinkedColumnPicker(
    ['学习形式', '招生类型'],
    treeOf(studyFormTree),
    ([form = '', enrolment = '']) =>
      change({
        education_type: valueOfLabel(studyFormOptions, form),
        training_type: valueOfLabel(enrolmentTypeOptions, enrolment),
      }),
    [studyFormLabel(education_type), enrolmentTypeLabel(training_type)],
  );
