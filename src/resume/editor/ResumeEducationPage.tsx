import { degreeText, pickDegree, pickStudyForm, studyFormText } from '../../pickers/educationPickers.ts';
import { LATEST_MONTH } from '../../pickers/monthPickers.ts';
import { writeSchool } from '../../subjects/resume/writeNames.tsx';
import { FormSelectRow } from '../../ui/FormSelectRow.tsx';
import { doesResearch, educationEditorProvider } from './background.ts';
import { PeriodRow, SuggestRow, TextRow } from './rows.tsx';
import { RecordEditorPage } from './SectionEditorPage.tsx';

export const ResumeEducationPage = ({ id }: { id?: number }) => (
  <RecordEditorPage title="教育经历" provider={educationEditorProvider(id)} deleteQuestion="确定要删除当前教育经历吗？">
    {(education, change) => (
      <>
        <FormSelectRow
          title="学校名称"
          value={education.school}
          filled
          placeholder="请填写"
          onClick={() => writeSchool(education, change)}
        />
        <SuggestRow
          title="专业名称"
          type="profess"
          value={education.profess}
          maxLength={20}
          onChange={(profess) => change({ profess })}
        />
        <FormSelectRow
          title="学历"
          value={degreeText(education)}
          filled
          onClick={() => pickDegree(education, change)}
        />
        <FormSelectRow
          title="教育形式"
          value={studyFormText(education)}
          filled
          onClick={() => pickStudyForm(education, change)}
        />
        <PeriodRow
          title="在校时间"
          start={education.start_time}
          end={education.end_time}
          latest={LATEST_MONTH}
          onStart={(start_time) => change({ start_time })}
          onEnd={(end_time) => change({ end_time })}
        />
        {doesResearch(education) && (
          <>
            <TextRow
              title="导师姓名（选填）"
              pageTitle="导师姓名"
              value={education.mentor}
              maxLength={20}
              onChange={(mentor) => change({ mentor })}
            />
            <TextRow
              title="研究方向（选填）"
              pageTitle="研究方向"
              value={education.research}
              maxLength={50}
              onChange={(research) => change({ research })}
            />
          </>
        )}
      </>
    )}
  </RecordEditorPage>
);
