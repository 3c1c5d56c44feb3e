/*
 * Asks who the person is and how the job search stands, and chooses the branch of the registration
 * that follows. Choices made here lie over the stored basics, and both must be set before the
 * button works.
 */
import { useState } from 'preact/hooks';
import { pushLocation, useHolder, useWatch } from '../../pages/index.ts';
import { jobSearchStatusOptions, jobSeekerIdentityOptions } from '../../records/options.ts';
import { OptionChipSelector } from '../../ui/choiceChips.tsx';
import { Entrance } from '../Entrance.tsx';
import { resumeWizardProvider } from '../ResumeWizardController.ts';
import { sendAnswer } from '../sendAnswer.ts';
import { QuestionLabel, QuestionPage, WORKING } from './QuestionPage.tsx';

export function RegisterIdentityPage() {
  const wizard = useHolder(resumeWizardProvider);
  const basics = useWatch(resumeWizardProvider, (state) => state.basics);
  const [chosen, setChosen] = useState<{ identity?: number | null; status?: number | null }>({});
  // 0 is how the service says that nothing was chosen.
  const identity = chosen.identity ?? (basics?.identity_type || undefined);
  // The same rule for 0: a stored 0 becomes undefined, so no chip is preselected and the button
  // stays disabled.
  const status = chosen.status ?? (basics?.job_search_status || undefined);

  // Identity 2 goes to the work questions, beginning with /register/work_time; another identity
  // skips them and starts at /register/education. The branch uses the local value, because the
  // save is not awaited and the stored one may still be the old one.
  const next = () => {
    sendAnswer(wizard.saveBasics({ identity_type: identity, job_search_status: status }));
    return pushLocation(identity === WORKING ? '/register/work_time' : '/register/education');
  };
  return (
    <QuestionPage onNext={identity && status ? next : null}>
      <QuestionLabel>你的身份</QuestionLabel>
      <OptionChipSelector
        key={`identity ${basics?.identity_type}`}
        hint="请选择求职身份"
        size="large"
        options={jobSeekerIdentityOptions}
        initialValue={identity}
        onChanged={(value) => setChosen({ ...chosen, identity: value })}
      />
      <Entrance key={identity} kind="followUp">
        <QuestionLabel>求职状态</QuestionLabel>
        <OptionChipSelector
          key={`status ${basics?.job_search_status}`}
          hint="请选择求职状态"
          size="large"
          options={jobSearchStatusOptions}
          initialValue={status}
          onChanged={(value) => setChosen({ ...chosen, status: value })}
        />
      </Entrance>
    </QuestionPage>
  );
}
