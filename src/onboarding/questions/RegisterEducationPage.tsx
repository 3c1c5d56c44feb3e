/*
 * Asks for the highest degree and, above BELOW_COLLEGE, for the follow-up answers about the form
 * of study. Stored answers of the latest education are merged with the ones chosen here, and the
 * merged set decides both which questions appear and whether the button works. Unlike the
 * questions that go through sendAnswer, this one waits for the save and moves to /register/school
 * when it succeeded.
 */
import { useState } from 'preact/hooks';
import { pushLocation, useHolder, useWatch } from '../../pages/index.ts';
import { enrolmentTypeOptions, studyFormOptions, wizardEducationOptions } from '../../records/options.ts';
import type { ResumeEducation } from '../../records/resume.ts';
import { OptionChipSelector } from '../../ui/choiceChips.tsx';
import { perform } from '../../ui/perform.ts';
import { Entrance } from '../Entrance.tsx';
import { resumeWizardProvider } from '../ResumeWizardController.ts';
import { QuestionLabel, QuestionPage } from './QuestionPage.tsx';

const BELOW_COLLEGE = 2;
const BACHELOR = 4;

const upgradingOptions = [
  { value: 0, label: '否' },
  { value: 1, label: '是' },
];

type Answers = Pick<ResumeEducation, 'education' | 'upgrading' | 'education_type' | 'training_type'>;

export function RegisterEducationPage() {
  const wizard = useHolder(resumeWizardProvider);
  const latest = useWatch(resumeWizardProvider, (state) => state.latestEducation);
  const [chosen, setChosen] = useState<Partial<Answers>>({});
  // The spread comes last, so a choice made here wins over the stored answer, even when that
  // choice is null.
  const answers: Answers = {
    education: latest?.education ?? null,
    upgrading: latest?.upgrading ?? null,
    education_type: latest?.education_type ?? null,
    training_type: latest?.training_type ?? null,
    ...chosen,
  };
  const { education, upgrading, education_type, training_type } = answers;
  // Gives the change handler for one field. It copies the earlier choices, so answering one
  // question keeps the others.
  const choose = (field: keyof Answers) => (value: number | null) => setChosen({ ...chosen, [field]: value });
  // 2 is complete by itself, as no follow-up is shown for it. With 4, education_type and
  // training_type must both be non-zero too, while upgrading may stay open.
  const isComplete = education === BELOW_COLLEGE || (education && education_type && training_type);

  const next = async () => {
    // An upgrading answer can outlive the question it belongs to. Choose 4, answer 1, then change
    // the degree to 3: chosen still holds upgrading 1, and null is sent in its place.
    const degree = { ...answers, upgrading: education === BACHELOR ? upgrading : null };
    // A falsy result leaves the person on this page with the choices intact.
    if (await perform(() => wizard.saveDegree(degree), { running: '保存中...' }))
      await pushLocation('/register/school');
  };
  return (
    <QuestionPage section="教育经历" caption="下一步" onNext={isComplete ? next : null}>
      <QuestionLabel>最高学历</QuestionLabel>
      <OptionChipSelector
        key={latest?.education}
        hint="请选择你的最高学历"
        options={wizardEducationOptions}
        initialValue={education}
        onChanged={choose('education')}
      />
      {(education ?? 0) > BELOW_COLLEGE && (
        <Entrance key={education} kind="followUp">
          {education === BACHELOR && (
            <>
              <QuestionLabel>是否专升本</QuestionLabel>
              <OptionChipSelector
                hint="请选择是否专升本"
                options={upgradingOptions}
                initialValue={upgrading}
                onChanged={choose('upgrading')}
              />
            </>
          )}
          <QuestionLabel>教育类型</QuestionLabel>
          <OptionChipSelector
            hint=""
            options={studyFormOptions}
            initialValue={education_type}
            onChanged={choose('education_type')}
          />
          <QuestionLabel>培养方式</QuestionLabel>
          <OptionChipSelector
            hint="请选择培养方式"
            options={enrolmentTypeOptions}
            initialValue={training_type}
            onChanged={choose('training_type')}
          />
        </Entrance>
      )}
    </QuestionPage>
  );
}
