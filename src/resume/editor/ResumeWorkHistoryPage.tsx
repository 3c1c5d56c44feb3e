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
    {(job, change) => (
      <>
        <SuggestRow
          title="单位名称"
          type="company"
          value={job.company_name}
          maxLength={30}
          onChange={(company_name) => change({ company_name })}
        />
        <FormSelectRow
          title="职位名称"
          value={job.job_name}
          filled
          placeholder="请填写"
          onClick={() => writeJobName(job, change)}
        />
        <SuggestRow
          title="科室名称"
          type="department"
          value={job.department}
          maxLength={20}
          onChange={(department) => change({ department })}
        />
        <PeriodRow
          title="在职时间"
          start={job.start_time}
          end={job.job_end_on === 1 ? '至今' : job.end_time}
          mayLast
          onStart={(start_time) => change({ start_time })}
          onEnd={(end_time, isUntilNow) => change({ end_time, job_end_on: isUntilNow ? 1 : 0 })}
        />
        <TextRow
          title="工作内容"
          value={job.job_content}
          maxLength={3000}
          aiContentType="job_content"
          onChange={(job_content) => change({ job_content })}
        />
        <OptionRow
          title="任职职称"
          options={workTitleOptions}
          value={job.title}
          onChange={(title) => change({ title })}
        />
        {hasTitle(job) && (
          <PeriodRow
            title="此职称聘用时间"
            start={job.title_start}
            end={job.title_end}
            mayLast
            onStart={(title_start) => change({ title_start })}
            onEnd={(title_end) => change({ title_end })}
          />
        )}
      </>
    )}
  </RecordEditorPage>
);
