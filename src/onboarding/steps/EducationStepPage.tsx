/*
 * Lets the person fill in a list of schools as cards and saves the list as a whole before the work
 * experience step. The state lives in the editor behind educationStepProvider: rows report partial
 * changes, the page adds the index of the card, and the editor puts out a new list that draws the
 * cards again.
 */
import { pushPage, useHolder, useWatch } from '../../pages/index.ts';
import { degreeText, pickDegree, pickStudyForm, studyFormText } from '../../pickers/educationPickers.ts';
import { LATEST_MONTH, pickMonth } from '../../pickers/monthPickers.ts';
import type { ResumeEducation } from '../../records/resume.ts';
import { writeName, writeSchool } from '../../subjects/resume/writeNames.tsx';
import { PrimaryButtonBar } from '../../ui/PrimaryButtonBar.tsx';
import { perform } from '../../ui/perform.ts';
import { WorkExperienceStepPage } from '../pages.ts';
import { EntryCards } from './EntryCards.tsx';
import { educationStepProvider } from './EntryListEditor.ts';
import { StepHeading, StepPage, StepPeriod, StepRow } from './StepPage.tsx';
import { SchoolPicture } from './stepPictures.tsx';

/**
 * The editor puts one blank entry in the place of an empty list, so there is a first card to carry
 * the heading.
 */
export function EducationStepPage() {
  const editor = useHolder(educationStepProvider);
  const entries = useWatch(educationStepProvider);
  // Unlike the two steps before, this one waits for its save and stays here if it fails. The save
  // first settles what the earlier steps still have to send, then fetches the resume afresh, and
  // only then replaces the stored list.
  const next = async () => {
    if (await perform(editor.save, { running: '保存中...', done: '保存成功' }))
      void pushPage(<WorkExperienceStepPage />);
  };
  // `isComplete` is a plain getter, and it is the watch on the entries that has it read again
  // after each change. Every card has to be filled: with two schools, of which the second lacks an
  // end_time, the button gets null and there is no way on.
  return (
    <StepPage
      title="创建简历3/4"
      bottom={<PrimaryButtonBar caption="下一步 " onClick={editor.isComplete ? next : null} />}
    >
      <EntryCards
        entries={entries}
        heading={<StepHeading title="添加毕业院校" note="从最高学历开始填写" picture={<SchoolPicture />} />}
        name="教育经历"
        rows={(school, index) => (
          <SchoolRows school={school} change={(changes) => editor.changeEntry(index, changes)} />
        )}
        addLabel="继续添加教育经历"
        onAdd={editor.add}
        onRemove={editor.remove}
      />
    </StepPage>
  );
}

interface RowsProps {
  school: ResumeEducation;
  /**
   * Takes only the fields that differ; the editor lays them over the entry and keeps the rest.
   */
  change: (changes: Partial<ResumeEducation>) => void;
}

function SchoolRows({ school, change }: RowsProps) {
  const { profess, start_time, end_time } = school;
  const writeMajor = async () => {
    const written = await writeName('profess', profess, 20);
    // Null means that nothing was written, and the major stays. An empty string is passed on as a
    // change, which makes the entry incomplete.
    if (written !== null) change({ profess: written });
  };
  return (
    <>
      <StepRow
        label="学校名称"
        value={school.school}
        placeholder="请填写学校名称"
        onClick={() => writeSchool(school, change)}
      />
      <StepRow label="专业" value={profess} placeholder="请填写专业名称" onClick={writeMajor} />
      <StepRow
        label="学历"
        value={degreeText(school)}
        placeholder="请选择"
        onClick={() => pickDegree(school, change)}
      />
      <StepRow
        label="教育形式"
        value={studyFormText(school)}
        placeholder="请选择"
        onClick={() => pickStudyForm(school, change)}
      />
      <StepPeriod
        label="在校时间"
        start={[start_time, () => pickMonth(start_time, (month) => change({ start_time: month }))]}
        end={[end_time, () => pickMonth(end_time, (month) => change({ end_time: month }), LATEST_MONTH)]}
      />
    </>
  );
}
