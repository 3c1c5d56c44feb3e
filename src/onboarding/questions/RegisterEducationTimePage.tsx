/*
 * Asks for the first and last year of the latest education and saves them as months. The years
 * come from the stored entry until the picker reports a pair, which then replaces both at once.
 */
import { useState } from 'preact/hooks';
import { pushLocation, useHolder, useWatch } from '../../pages/index.ts';
import { YearRangePicker } from '../../pickers/YearRangePicker.tsx';
import { resumeWizardProvider } from '../ResumeWizardController.ts';
import { sendAnswer } from '../sendAnswer.ts';
import { QuestionPage } from './QuestionPage.tsx';

/**
 * '2018-09' gives 2018, since parseInt stops at the dash. Null or '' gives NaN, turned into 0,
 * which counts as no year and disables the button.
 */
const yearOf = (month: string | null | undefined) => Number.parseInt(month ?? '', 10) || 0;

export function RegisterEducationTimePage() {
  const wizard = useHolder(resumeWizardProvider);
  const latest = useWatch(resumeWizardProvider, (state) => state.latestEducation);
  const [chosen, setChosen] = useState<[start: number, end: number] | null>(null);
  const [start, end] = chosen ?? [yearOf(latest?.start_time), yearOf(latest?.end_time)];

  const next = () => {
    // The picker knows years alone, so the months are fixed: 2018 and 2022 are sent as '2018-09'
    // and '2022-06'.
    sendAnswer(wizard.saveStudyPeriod(`${start}-09`, `${end}-06`));
    return pushLocation('/register/hope');
  };
  return (
    <QuestionPage section="教育经历" question="你的就读时间段是" entrance="form" onNext={start && end ? next : null}>
      <p class="mb-20 text-14">{latest?.school}</p>
      <YearRangePicker
        startYear={start}
        endYear={end}
        educationLevel={latest?.education}
        onChanged={(startYear, endYear) => setChosen([startYear, endYear])}
      />
    </QuestionPage>
  );
}
