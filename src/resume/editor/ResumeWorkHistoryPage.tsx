import { workTitleOptions } from '../../records/resumeOptions.ts';
import { writeJobName } from '../../subjects/resume/writeNames.tsx';
import { FormSelectRow } from '../../ui/FormSelectRow.tsx';
import { hasTitle, workExperienceEditorProvider } from './background.ts';
import { OptionRow, PeriodRow, SuggestRow, TextRow } from './rows.tsx';
import { RecordEditorPage } from './SectionEditorPage.tsx';

export const ResumeWorkHistoryPage = ({ id }: { id?: number }) => (
  <RecordEditorPage
    title="工作经历"
    provider={workExperienceEditorProvider(id)}
    deleteQuestion="确定要删除当前工作经历吗？"
  >
    {(field, job, change) => (
      <>
        <SuggestRow title="单位名称" {...field('company_name')} type="company" maxLength={30} />
        <FormSelectRow
          title="职位名称"
          value={job.job_name}
          filled
          placeholder="请填写"
          onClick={() => writeJobName(job, change)}
        />
        <SuggestRow title="科室名称" {...field('department')} type="department" maxLength={20} />
        <PeriodRow
          title="在职时间"
          start={field('start_time')}
          end={{
            value: job.job_end_on === 1 ? '至今' : job.end_time,
            onChange: (end_time, isUntilNow) => change({ end_time, job_end_on: isUntilNow ? 1 : 0 }),
          }}
          mayLast
        />
        <TextRow title="工作内容" {...field('job_content')} maxLength={3000} aiContentType="job_content" />
        <OptionRow title="任职职称" {...field('title')} options={workTitleOptions} />
        {hasTitle(job) && (
          <PeriodRow title="此职称聘用时间" start={field('title_start')} end={field('title_end')} mayLast />
        )}
      </>
    )}
  </RecordEditorPage>
);
