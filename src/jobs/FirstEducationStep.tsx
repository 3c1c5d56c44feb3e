import { useState } from 'preact/hooks';
import { pushLocation, pushSlideUpRoute } from '../pages/index.ts';
import { type OptionTree, showLinkedColumnPicker } from '../pickers/optionPickers.ts';
import { PickerSheetHeader } from '../pickers/PickerSheet.tsx';
import { YearRangePicker } from '../pickers/YearRangePicker.tsx';
import {
  bachelorKindLabel,
  bachelorKindOptions,
  degreeChoiceTree,
  degreeLabel,
  degreeOptions,
  educationLevelLabel,
  educationLevelOptions,
  enrolmentTypeLabel,
  enrolmentTypeOptions,
  studyFormLabel,
  studyFormOptions,
  studyFormTree,
  valueOfLabel,
} from '../records/options.ts';
import { ResumeEducation } from '../records/resume.ts';
import { LabeledValueRow } from '../ui/LabeledValueRow.tsx';
import { SchoolSuggestPage } from '../ui/pages.ts';
import { PrimaryButtonBar } from '../ui/PrimaryButtonBar.tsx';
import { showModalSheet } from '../ui/sheet.tsx';
import { showToast } from '../ui/toast.tsx';
import { type StepProps, StepTitle } from './completionStep.tsx';
import { ResumeApi } from './resumeGaps.ts';

type Branches = { readonly [label: string]: Branches | readonly string[] };

const treeOf = (branches: Branches | readonly string[]): OptionTree =>
  Array.isArray(branches)
    ? branches
    : new Map(Object.entries(branches as Branches).map(([label, after]) => [label, treeOf(after)]));

const isComplete = (school: ResumeEducation) =>
  [school.school, school.profess, school.start_time, school.end_time].every(Boolean) &&
  [school.education, school.education_type, school.training_type].every(Boolean);

/** A master's or doctor's resume also tells where the first degree is from. */
export function FirstEducationStep({ save }: StepProps) {
  const [school, setSchool] = useState(() => new ResumeEducation());
  const change = (changes: Partial<ResumeEducation>) => setSchool((now) => now.with(changes));

  const pickSchool = async () => {
    const picked = await pushSlideUpRoute<[string, number?, number?]>(
      <SchoolSuggestPage content={school.school ?? ''} maxLength={30} />,
    );
    if (picked) change({ school: picked[0], top985: picked[1] ?? 0, top211: picked[2] ?? 0 });
  };
  const pickMajor = async () => {
    const content = school.profess ?? '';
    const profess = await pushLocation<string>('/common/suggest_input', { type: 'profess', content, maxLength: 30 });
    if (profess) change({ profess });
  };
  const pickDegree = () =>
    showLinkedColumnPicker(
      3,
      treeOf(degreeChoiceTree),
      ([education = '', diploma = '', upgrading = '']) =>
        change({
          education: valueOfLabel(educationLevelOptions, education),
          diploma: valueOfLabel(degreeOptions, diploma),
          upgrading: valueOfLabel(bachelorKindOptions, upgrading) ?? null,
        }),
      [educationLevelLabel(school.education), degreeLabel(school.diploma), bachelorKindLabel(school.upgrading)],
    );
  const pickForm = () =>
    showLinkedColumnPicker(
      2,
      treeOf(studyFormTree),
      ([form = '', enrolment = '']) =>
        change({
          education_type: valueOfLabel(studyFormOptions, form),
          training_type: valueOfLabel(enrolmentTypeOptions, enrolment),
        }),
      [studyFormLabel(school.education_type), enrolmentTypeLabel(school.training_type)],
    );
  const pickYears = async () => {
    const years = await showModalSheet<StudyMonths>((close) => <StudyYearsSheet school={school} close={close} />, {
      label: '在校时间',
    });
    if (years) change(years);
  };

  const { education_type, training_type, start_time, end_time } = school;
  const form =
    education_type && training_type ? [studyFormLabel(education_type), enrolmentTypeLabel(training_type)] : [];
  const rows: [label: string, placeholder: string, value: string | null, pick: () => unknown][] = [
    ['学校', '请填写', school.school, pickSchool],
    ['专业', '请填写', school.profess, pickMajor],
    ['学历', '请选择', educationLevelLabel(school.education), pickDegree],
    ['教育形式', '请选择', form.join(' / '), pickForm],
    ['在校时间', '请选择', start_time ? `${start_time} - ${end_time}` : null, pickYears],
  ];
  return (
    <>
      <div class="px-15">
        <StepTitle note="（您的本科或大专学历）">请补充您的第一学历</StepTitle>
        <div class="mt-6 mb-10">
          {rows.map(([label, placeholder, value, pick]) => (
            <button
              key={label}
              type="button"
              class="w-full border-b-[0.5px] border-second active:opacity-60"
              onClick={() => void pick()}
            >
              <LabeledValueRow label={label} value={value} placeholder={placeholder} />
            </button>
          ))}
        </div>
      </div>
      <PrimaryButtonBar
        caption="下一步"
        onClick={isComplete(school) ? () => save(ResumeApi.saveEducation(school)) : null}
      />
    </>
  );
}

type StudyMonths = Pick<ResumeEducation, 'start_time' | 'end_time'>;

const yearOf = (month: string | null) => Number.parseInt(month ?? '', 10) || 0;

function StudyYearsSheet({ school, close }: { school: ResumeEducation; close: (months?: StudyMonths) => void }) {
  const [[start, end], setYears] = useState([yearOf(school.start_time), yearOf(school.end_time)]);
  const confirm = () =>
    start && end ? close({ start_time: `${start}-09`, end_time: `${end}-06` }) : showToast('请选择入学时段');
  return (
    <>
      <PickerSheetHeader onCancel={() => close()} onConfirm={confirm} />
      <div class="flex text-center text-14 text-secondary">
        <span class="flex-1">入学年份</span>
        <span class="flex-1">毕业年份</span>
      </div>
      <YearRangePicker
        startYear={start}
        endYear={end}
        educationLevel={school.education}
        onChanged={(startYear, endYear) => setYears([startYear, endYear])}
      />
    </>
  );
}
