/*
 * Asks for the month of the first job and shows the years of experience that follow from it. The
 * month is the chosen one, else the stored one, else the current one, so the button works at once.
 * The answer goes out unawaited and /register/job_name opens.
 */
import { useState } from 'preact/hooks';
import { pushLocation, useHolder, useWatch } from '../../pages/index.ts';
import { DatePickerField } from '../../pickers/DatePickerField.tsx';
import { dateOfMonthText } from '../../pickers/formatDate.ts';
import { monthTextOf } from '../../pickers/monthPickers.ts';
import { resumeWizardProvider } from '../ResumeWizardController.ts';
import { sendAnswer } from '../sendAnswer.ts';
import { yearsSince } from './periods.ts';
import { QuestionPage } from './QuestionPage.tsx';

const EARLIEST = new Date(1900, 0, 1);

export function RegisterWorkTimePage() {
  const wizard = useHolder(resumeWizardProvider);
  const stored = useWatch(resumeWizardProvider, ({ basics }) => basics?.work_time);
  const [chosen, setChosen] = useState<string | null>(null);
  // What the wheels show is the answer, also when nobody has turned them.
  const workTime = chosen ?? (stored || monthTextOf(new Date()));
  // Worked out anew on each render, so the line follows the wheels. 3 shows '3年工作经验'; below 1 the
  // text is left out, while the paragraph keeps its minimum height and the picker does not move.
  const years = yearsSince(dateOfMonthText(workTime));

  const next = () => {
    sendAnswer(wizard.saveBasics({ work_time: workTime }));
    return pushLocation('/register/job_name');
  };
  return (
    <QuestionPage section="工作经历" question="首次参加工作时间" onNext={next}>
      <p class="min-h-20 mb-30 text-13 text-tertiary">{years >= 1 && `${years}年工作经验`}</p>
      <DatePickerField
        direction="future"
        minDate={EARLIEST}
        selectedDate={dateOfMonthText(workTime)}
        onChanged={(date) => setChosen(monthTextOf(date))}
      />
    </QuestionPage>
  );
}
