/*
 * Asks when the latest job began and ended. Each value comes from the person's choice, else from
 * the stored entry, else from the current month, so there is an answer from the start and the
 * button is never disabled. Moving on hands the period to sendAnswer and opens
 * /register/job_description without waiting for the save.
 */
import { useState } from 'preact/hooks';
import { pushLocation, useHolder, useWatch } from '../../pages/index.ts';
import { DatePickerField } from '../../pickers/DatePickerField.tsx';
import { dateOfMonthText, UNTIL_NOW } from '../../pickers/formatDate.ts';
import { showLoading } from '../../ui/toast.tsx';
import { resumeWizardProvider } from '../ResumeWizardController.ts';
import { sendAnswer } from '../sendAnswer.ts';
import { workMonthText } from './periods.ts';
import { QuestionPage } from './QuestionPage.tsx';

const EARLIEST = new Date(1900, 0, 1);

export function RegisterJobTimePage() {
  const wizard = useHolder(resumeWizardProvider);
  const latest = useWatch(resumeWizardProvider, (state) => state.latestWorkExperience);
  // Choosing a leaving month sets end and isNow together, so the two cannot drift apart.
  const [chosen, setChosen] = useState<{ start?: string; end?: string; isNow?: boolean }>({});
  // What the wheels show is the answer, also when nobody has turned them: from this month on, until now.
  const thisMonth = workMonthText(new Date());
  // || is used for the stored text because '' must also give way to this month.
  const start = chosen.start ?? (latest?.start_time || thisMonth);
  const end = chosen.end ?? (latest?.end_time || thisMonth);
  // Without a stored end the job counts as current. With one, job_end_on decides: 1 means until
  // now, another value shows the stored month. A choice of false is kept, since ?? does not pass
  // over it.
  const isNow = chosen.isNow ?? (!latest?.end_time || latest.job_end_on === 1);

  // The flag goes out as 1 or 0, and end is sent in both cases. Somebody with no stored job who
  // touches nothing sends this month twice and 1.
  const next = () => {
    showLoading();
    sendAnswer(wizard.saveWorkPeriod(start, end, isNow ? 1 : 0));
    return pushLocation('/register/job_description');
  };
  return (
    <QuestionPage section="工作经历" question="在这家单位工作的时间是" entrance="form" onNext={next}>
      <div class="mt-20 flex flex-wrap gap-10 text-center text-14 text-secondary">
        <section class="flex-1 min-w-[9.9em]">
          <h2>入职时间</h2>
          <DatePickerField
            direction="future"
            minDate={EARLIEST}
            selectedDate={dateOfMonthText(start)}
            onChanged={(date) => setChosen({ ...chosen, start: workMonthText(date) })}
          />
        </section>
        <section class="flex-1 min-w-[9.9em]">
          <h2>离职时间</h2>
          <DatePickerField
            direction="post"
            minDate={EARLIEST}
            selectedDate={dateOfMonthText(isNow ? UNTIL_NOW : end)}
            onChanged={(date, _, text) =>
              setChosen({
                ...chosen,
                end: workMonthText(text === UNTIL_NOW ? new Date() : date),
                isNow: text === UNTIL_NOW,
              })
            }
          />
        </section>
      </div>
    </QuestionPage>
  );
}
