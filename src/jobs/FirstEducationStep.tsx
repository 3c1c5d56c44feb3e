/*
 * Asks for the school of the first degree as a short form of rows, each of which opens a picker.
 * Every pick is merged into one education record held in state, and each new record is copied to a
 * draft that survives closing the sheet. Once the record is complete, the button saves it through
 * the function from the surrounding sheet and puts the resulting list of schools into the resume.
 */
import { useEffect, useMemo, useState } from 'preact/hooks';
import { pushSlideUpRoute } from '../pages/index.ts';
import { pickDegree, pickStudyForm, studyFormText } from '../pickers/educationPickers.ts';
import { PickerSheetHeader } from '../pickers/PickerSheet.tsx';
import { YearRangePicker } from '../pickers/YearRangePicker.tsx';
import { degreeChoiceTree, educationLevelLabel } from '../records/options.ts';
import { ResumeEducation } from '../records/resume.ts';
import { draftOf } from '../subjects/account/drafts.ts';
import { ResumeApi } from '../subjects/resume/ResumeApi.ts';
import { changeResume } from '../subjects/resume/resumeChanges.ts';
import { resumeDetailProvider } from '../subjects/resume/resumeDetail.ts';
import { resumeEntrySaver } from '../subjects/resume/resumeEntrySaver.ts';
import { writeName, writeSchool } from '../subjects/resume/writeNames.tsx';
import { LabeledValueRow } from '../ui/LabeledValueRow.tsx';
import { PrimaryButtonBar } from '../ui/PrimaryButtonBar.tsx';
import { showModalSheet } from '../ui/sheet.tsx';
import { showToast } from '../ui/toast.tsx';
import { type StepProps, StepTitle } from './completionStep.tsx';

/**
 * Every row must be filled, and the form of education needs both of its fields. An empty string,
 * null or 0 counts as missing. The remaining fields that are sent, such as diploma, may stay
 * empty.
 */
const isComplete = (school: ResumeEducation) =>
  [school.school, school.profess, school.start_time, school.end_time].every(Boolean) &&
  [school.education, school.education_type, school.training_type].every(Boolean);

/** Only what is asked for here travels. */
const saveSchool = ({
  id,
  school,
  top985,
  top211,
  profess,
  education,
  upgrading,
  diploma,
  ...rest
}: ResumeEducation) => {
  const { education_type, training_type, start_time, end_time } = rest;
  // A school not saved before has a null id, which is turned into undefined here.
  return ResumeApi.saveEducation({
    ...{ id: id ?? undefined, school, top985, top211, profess, education, upgrading, diploma },
    ...{ education_type, training_type, start_time, end_time },
  });
};

/** Closing the sheet loses nothing that was entered, until a school is saved. */
const draft = draftOf('first education', () => resumeDetailProvider.read().data?.education_list?.map(({ id }) => id));

/** A master's or doctor's resume also tells where the first degree is from. */
export function FirstEducationStep({ save }: StepProps) {
  // An earlier draft is read back as a full record, as with() and toJson() are needed below.
  const [school, setSchool] = useState(() => draft.readAs<ResumeEducation>(ResumeEducation) ?? new ResumeEducation());
  // Writes after the first render as well as after each pick, so the draft follows the state.
  useEffect(() => draft.write(school.toJson()), [school]);
  // Made once for the life of the step, so that trying again after a failure uses the same saver.
  const store = useMemo(() => resumeEntrySaver(({ education_list }) => education_list, saveSchool), []);
  const add = () =>
    changeResume(
      () => store(school),
      (resume, education_list) => resume.with({ education_list }),
    );
  // Merges into the newest record instead of the one this render saw, since a picker may answer
  // after other changes were made.
  const change = (changes: Partial<ResumeEducation>) => setSchool((now) => now.with(changes));

  const pickMajor = async () => {
    const profess = await writeName('profess', school.profess, 30);
    // Closing without an answer, or an empty one, leaves the major as it was.
    if (profess) change({ profess });
  };
  const pickYears = async () => {
    const years = await showModalSheet<StudyMonths>((close) => <StudyYearsSheet school={school} close={close} />, {
      label: '在校时间',
    });
    if (years) change(years);
  };

  const { start_time, end_time } = school;
  // Each row carries its own way of being filled, so the markup below needs no cases. The years
  // count as given once start_time is there, because the sheet sets both ends together.
  const rows: [label: string, placeholder: string, value: string | null, pick: () => unknown][] = [
    ['学校', '请填写', school.school, () => writeSchool(school, change, pushSlideUpRoute)],
    ['专业', '请填写', school.profess, pickMajor],
    ['学历', '请选择', educationLevelLabel(school.education), () => pickDegree(school, change, degreeChoiceTree)],
    ['教育形式', '请选择', studyFormText(school), () => pickStudyForm(school, change)],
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
      <PrimaryButtonBar caption="下一步" onClick={isComplete(school) ? () => save(add) : null} />
    </>
  );
}

type StudyMonths = Pick<ResumeEducation, 'start_time' | 'end_time'>;

/**
 * '2015-09' gives 2015, as parsing stops at the dash. Null or unreadable text gives NaN, which
 * becomes 0 for not chosen.
 */
const yearOf = (month: string | null) => Number.parseInt(month ?? '', 10) || 0;

/**
 * Edits a copy of the two years and hands them over only on confirming. Cancelling closes with
 * nothing, which the caller takes as no change.
 */
function StudyYearsSheet({ school, close }: { school: ResumeEducation; close: (months?: StudyMonths) => void }) {
  const [[start, end], setYears] = useState([yearOf(school.start_time), yearOf(school.end_time)]);
  // Only years are picked; the months are fixed. 2015 and 2019 become '2015-09' and '2019-06'. If
  // either is still 0, a message appears and the sheet stays open.
  const confirm = () =>
    start && end ? close({ start_time: `${start}-09`, end_time: `${end}-06` }) : showToast('请选择入学时段');
  return (
    <>
      <PickerSheetHeader onCancel={() => close()} onConfirm={confirm} />
      <YearRangePicker
        startYear={start}
        endYear={end}
        educationLevel={school.education}
        onChanged={(startYear, endYear) => setYears([startYear, endYear])}
      />
    </>
  );
}
