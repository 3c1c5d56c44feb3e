import { degreeText, pickDegree, pickStudyForm, studyFormText } from '../../pickers/educationPickers.ts';
import { LATEST_MONTH } from '../../pickers/monthPickers.ts';
import { writeSchool } from '../../subjects/resume/writeNames.tsx';
import { FormSelectRow } from '../../ui/FormSelectRow.tsx';
import { doesResearch, educationEditorProvider } from './background.ts';
import { PeriodRow, SuggestRow, TextRow } from './rows.tsx';
import { RecordEditorPage } from './SectionEditorPage.tsx';

export const ResumeEducationPage = ({ id }: { id?: number }) => (
  <RecordEditorPage title="教育经历" provider={educationEditorProvider(id)} deleteQuestion="确定要删除当前教育经历吗？">
    {(field, education, change) => (
      <>
        <FormSelectRow
          title="学校名称"
          value={education.school}
          filled
          placeholder="请填写"
          onClick={() => writeSchool(education, change)}
        />
        <SuggestRow title="专业名称" {...field('profess')} type="profess" maxLength={20} />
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
        <PeriodRow title="在校时间" start={field('start_time')} end={field('end_time')} latest={LATEST_MONTH} />
        {doesResearch(education) && (
          <>
            <TextRow title="导师姓名（选填）" {...field('mentor')} pageTitle="导师姓名" maxLength={20} />
            <TextRow title="研究方向（选填）" {...field('research')} pageTitle="研究方向" maxLength={50} />
          </>
        )}
      </>
    )}
  </RecordEditorPage>
);
