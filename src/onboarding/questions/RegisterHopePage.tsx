/*
 * Collects the wished cities, positions and salary, then closes the registration. Nothing is kept
 * in the component: the boxes show the state of jobIntentionProvider, and each opens a page or a
 * picker to change it. The button leads to RegisterDescriptionPage, and when that returns a text
 * the wizard is settled and finished.
 */
import { pushPage, useHolder, useWatch } from '../../pages/index.ts';
import { pickOption } from '../../pickers/optionPickers.ts';
import { salaryOptions, salaryRangeLabel } from '../../records/options.ts';
import { namesOf } from '../../subjects/resume/intention/pickedIntention.ts';
import { jobIntentionProvider } from '../../subjects/resume/JobIntentionController.ts';
import { ResumeJobAreaPage, ResumeJobIntentionPage } from '../../subjects/resume/pages.ts';
import { Icon } from '../../ui/Icon.tsx';
import { Page } from '../../ui/Page.tsx';
import { perform } from '../../ui/perform.ts';
import { finishWizard } from '../finishWizard.ts';
import { RegisterDescriptionPage } from '../pages.ts';
import { resumeWizardProvider } from '../ResumeWizardController.ts';
import { sendAnswer } from '../sendAnswer.ts';
import { QuestionLabel, QuestionPage } from './QuestionPage.tsx';

export function RegisterHopePage() {
  const editor = useHolder(jobIntentionProvider);
  const wizard = useHolder(resumeWizardProvider);
  const { areas, positions, salary } = useWatch(jobIntentionProvider);

  // The order matters. The hope answer goes out first without being awaited, then the description
  // page is pushed and awaited. Coming back without a text ends here, and the button can be
  // pressed again. finishWizard runs after wizard.settle has succeeded, so a failure leaves the
  // person on this page.
  const next = async () => {
    sendAnswer(wizard.answer('hope'));
    if (!(await pushPage<string>(<RegisterDescriptionPage />))) return;
    // It was the last question.
    if (await perform(wizard.settle, { running: '保存中...' })) finishWizard();
  };
  // Label, shown value and action of each box. The label also serves as the key, so it has to be
  // unique. The button needs at least one area and one position; salary is compared with null, so
  // a salary of 0 would count as answered.
  const boxes: [label: string, value: string, pick: () => unknown][] = [
    ['你理想的工作城市是（可多选）', namesOf(areas), () => pushPage(<ResumeJobAreaPage />)],
    ['你的期望职位是（可多选）', namesOf(positions), () => pushPage(<ResumeJobIntentionPage />)],
    ['你的期望月薪是', salaryRangeLabel(salary), () => pickOption(salaryOptions, salary, editor.setSalary)],
  ];
  return (
    <Page>
      <QuestionPage
        section="求职期望"
        question="想找什么工作？"
        caption="下一步"
        onNext={areas?.length && positions?.length && salary !== null ? next : null}
      >
        {boxes.map(([label, value, pick]) => (
          <section key={label}>
            <QuestionLabel>{label}</QuestionLabel>
            <button
              type="button"
              aria-label={`${label} ${value}`}
              class="w-full min-h-48 px-10 py-12 flex items-center gap-10 rounded-8 border border-outline text-left text-15 leading-[1.5] break-words active:bg-subtle"
              onClick={() => void pick()}
            >
              <span class="grow min-w-0">{value}</span>
              <Icon name="chevronRight" class="text-tertiary" />
            </button>
          </section>
        ))}
      </QuestionPage>
    </Page>
  );
}
