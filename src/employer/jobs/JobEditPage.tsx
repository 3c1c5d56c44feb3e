import { useRoute, useWatch } from '../../pages/index.ts';
import { lookupEducationLabel, lookupExperienceLabel } from '../../records/options.ts';
import { salaryRangeText } from '../../records/salaryRange.ts';
import { AsyncView } from '../../ui/AsyncView.tsx';
import { FormSelectRow } from '../../ui/FormSelectRow.tsx';
import { Page } from '../../ui/Page.tsx';
import { PrimaryButtonBar } from '../../ui/PrimaryButtonBar.tsx';
import { perform } from '../../ui/perform.ts';
import { useLeaveGuard } from '../../ui/useLeaveGuard.ts';
import { jobEditProvider, jobToEditProvider } from './JobEditNotifier.ts';
import { AddressRow, CategoryRow, DescriptionRow, TitleRow } from './jobFormRows.tsx';
import { tellOfJob } from './refusal.tsx';
import { pickEducation, pickExperience, pickQuantity, pickSalary } from './requirementPickers.ts';

/** Everything of a job on one page. Without an id it is a new one. Closes with true when it was saved. */
export function JobEditPage({ jobId }: { jobId?: number | null }) {
  const route = useRoute();
  const stored = jobToEditProvider(jobId ?? 0);
  const provider = jobEditProvider(jobId ?? 0);
  const { holder } = provider;
  const form = useWatch(provider);
  useLeaveGuard(() => holder.isChanged);
  const isReady = useWatch(stored, ({ data }) => data !== null);
  const canSave = form.isDescribed && form.hasRequirements;
  const { experience, education, salaryType, salaryStart, salaryEnd, quantity } = form;
  const save = async () => {
    const words = { running: '保存中..', done: '职位保存成功', otherwise: '保存失败，请稍后重试', tell: tellOfJob };
    if (await perform(holder.save, words)) route.close(true);
  };
  return (
    <Page
      title={jobId ? '编辑职位' : '发布职位'}
      bottom={isReady && <PrimaryButtonBar caption="保存" onClick={canSave ? save : null} />}
    >
      <AsyncView provider={stored}>
        {() => (
          <div class="px-20 pt-10 pb-20">
            <TitleRow form={provider} />
            <CategoryRow form={provider} title="职位类别" />
            <div class="flex items-start border-b-[0.5px] border-second">
              <Requirement
                title="经验要求"
                value={lookupExperienceLabel(experience)}
                onClick={() => pickExperience(holder)}
              />
              <Requirement
                title="最低学历"
                value={lookupEducationLabel(education)}
                onClick={() => pickEducation(holder)}
              />
              <Requirement
                title="薪资要求"
                value={salaryRangeText(salaryType, salaryStart, salaryEnd)}
                onClick={() => pickSalary(holder)}
              />
            </div>
            <FormSelectRow title="招聘人数" value={`${quantity}人`} filled onClick={() => pickQuantity(holder)} />
            <DescriptionRow form={provider} />
            <AddressRow form={provider} />
          </div>
        )}
      </AsyncView>
    </Page>
  );
}

/** One of three that stand side by side. */
const Requirement = ({ title, value, onClick }: { title: string; value: string; onClick: () => unknown }) => (
  <button type="button" class="flex-1 min-w-0 py-15 text-left active:opacity-60" onClick={() => void onClick()}>
    <span class="block text-14 text-secondary">{title}</span>
    <span class={`mt-15 pr-8 block text-16 leading-[1.5] text-balance ${value ? '' : 'text-faint'}`}>
      {value || '请选择'}
    </span>
  </button>
);
