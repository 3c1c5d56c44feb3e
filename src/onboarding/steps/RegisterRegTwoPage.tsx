/*
 * Asks what work the person is looking for: search status, positions, cities, salary and a
 * description of their strengths. All of it lives in the holder behind jobIntentionProvider.
 * Status and salary are picked here, while the other rows open pages of their own, and watching
 * the holder keeps the rows up to date. The button has the wizard send the intention and opens the
 * education step at once.
 */
import { pushLocation, pushPage, useHolder, useWatch } from '../../pages/index.ts';
import { pickOption } from '../../pickers/optionPickers.ts';
import {
  jobSearchStatusOptions,
  lookupJobSearchStatusLabel,
  salaryOptions,
  salaryRangeLabel,
} from '../../records/options.ts';
import { namesOf } from '../../subjects/resume/intention/pickedIntention.ts';
import { type JobIntentionState, jobIntentionProvider } from '../../subjects/resume/JobIntentionController.ts';
import { PrimaryButtonBar } from '../../ui/PrimaryButtonBar.tsx';
import { showLoading } from '../../ui/toast.tsx';
import { EducationStepPage, RegisterDescriptionPage } from '../pages.ts';
import { resumeWizardProvider } from '../ResumeWizardController.ts';
import { sendAnswer } from '../sendAnswer.ts';
import { StepCard, StepHeading, StepPage, StepRow } from './StepPage.tsx';
import { IntentionPicture } from './stepPictures.tsx';

/**
 * A missing status counts as 0, and 0 and 1 both fail the test for at least 2. The salary is
 * compared with null instead of being tested for truth, so an option with the value 0 counts as
 * chosen. Empty lists and an empty description do not pass.
 */
const isComplete = ({ jobSearchStatus, positions, areas, salary, description }: JobIntentionState) =>
  Boolean((jobSearchStatus ?? 0) >= 2 && positions?.length && areas?.length && salary !== null && description);

export function RegisterRegTwoPage() {
  const editor = useHolder(jobIntentionProvider);
  const wizard = useHolder(resumeWizardProvider);
  const intention = useWatch(jobIntentionProvider);
  // Comes from the wizard and not from the intention. Until there are basics it is empty, and the
  // greeting stands without a name.
  const name = useWatch(resumeWizardProvider, ({ basics }) => basics?.real_name ?? '');

  const { jobSearchStatus, positions, areas, salary, description } = intention;
  // The answer is not awaited. The education step settles the wizard before it saves its own list,
  // so an intention still on its way is dealt with there first.
  const next = () => {
    showLoading();
    sendAnswer(wizard.answer('hope'));
    void pushPage(<EducationStepPage />);
  };

  // The check runs on the watched intention at each render, so the button gets its action as soon
  // as the last field is filled, also when that happened on one of the pages opened from here.
  return (
    <StepPage
      title="创建简历2/4"
      bottom={<PrimaryButtonBar caption="下一步 " onClick={isComplete(intention) ? next : null} />}
    >
      <StepCard>
        <StepHeading title={`您好，${name}`} note="完善求职期望，为您提供专属职位" picture={<IntentionPicture />} />
        <StepRow
          label="求职状态"
          value={lookupJobSearchStatusLabel(jobSearchStatus)}
          placeholder="请选择求职状态"
          onClick={() => pickOption(jobSearchStatusOptions, jobSearchStatus, editor.setJobSearchStatus)}
        />
        <StepRow
          label="期望职位"
          value={namesOf(positions)}
          placeholder="请选择"
          onClick={() => pushLocation('/my/resume/hope/job_intention')}
        />
        <StepRow
          label="意向城市"
          value={namesOf(areas)}
          placeholder="请选择"
          onClick={() => pushLocation('/my/resume/hope/job_area')}
        />
        <StepRow
          label="期望薪资"
          value={salaryRangeLabel(salary)}
          placeholder="请选择"
          onClick={() => pickOption(salaryOptions, salary, editor.setSalary)}
        />
      </StepCard>
      <StepCard>
        <StepRow
          label="个人优势"
          value={description}
          placeholder="请填写"
          onClick={() => pushPage(<RegisterDescriptionPage />)}
        />
      </StepCard>
    </StepPage>
  );
}
