import { pushLocation, useHolder, useSetUp, useWatch } from '../../pages/index.ts';
import { jobSearchStatusOptions, salaryOptions } from '../../records/options.ts';
import { unitTypeOptions } from '../../records/resumeOptions.ts';
import { namesOf } from '../../subjects/resume/intention/pickedIntention.ts';
import { jobIntentionProvider } from '../../subjects/resume/JobIntentionController.ts';
import { FormSelectRow } from '../../ui/FormSelectRow.tsx';
import { PageHeading } from '../../ui/PageHeading.tsx';
import { OptionRow, SuggestRow } from './rows.tsx';
import { SectionEditorPage } from './SectionEditorPage.tsx';

/** The work that the candidate looks for. */
export function ResumeHopePage() {
  const editor = useHolder(jobIntentionProvider);
  const intention = useWatch(jobIntentionProvider);
  // The pickers share these choices; those that were not saved go with the page.
  useSetUp(() => () => jobIntentionProvider.holder.discard());
  return (
    <SectionEditorPage editor={editor}>
      <div class="pt-5 pb-15">
        <PageHeading title="编辑求职期望" subtitle="完善求职期望信息，让单位发现你" />
      </div>
      <OptionRow
        title="求职状态"
        options={jobSearchStatusOptions}
        value={intention.jobSearchStatus}
        onChange={editor.setJobSearchStatus}
      />
      <FormSelectRow
        title="意向职位"
        value={namesOf(intention.positions)}
        filled
        onClick={() => pushLocation('/my/resume/hope/job_intention')}
      />
      <FormSelectRow
        title="意向城市"
        value={namesOf(intention.areas)}
        filled
        onClick={() => pushLocation('/my/resume/hope/job_area')}
      />
      <OptionRow title="期望薪资" options={salaryOptions} value={intention.salary} onChange={editor.setSalary} />
      <p class="pt-24 pb-5 text-13 text-tertiary">你还可补充其他求职期望信息</p>
      <OptionRow
        title="期望单位类型"
        options={unitTypeOptions}
        value={intention.unitType}
        onChange={editor.setUnitType}
      />
      <SuggestRow
        title="其他期望科室"
        type="department"
        placeholder="请选择"
        value={intention.intentionExtra}
        maxLength={20}
        onChange={editor.setIntentionExtra}
      />
    </SectionEditorPage>
  );
}
