/*
 * Asks for a description of the latest job, saves it and leads on to /register/education. The text
 * shown is the stored one until somebody types, and the same length check drives the button and
 * the remark below the field.
 */
import { useState } from 'preact/hooks';
import { pushLocation, useHolder, useWatch } from '../../pages/index.ts';
import { characterCount } from '../../records/characters.ts';
import { TextArea } from '../../ui/TextArea.tsx';
import { resumeWizardProvider } from '../ResumeWizardController.ts';
import { sendAnswer } from '../sendAnswer.ts';
import { QuestionPage } from './QuestionPage.tsx';

const SHORTEST = 5;

export function RegisterJobDescriptionPage() {
  const wizard = useHolder(resumeWizardProvider);
  const stored = useWatch(resumeWizardProvider, (state) => state.latestWorkExperience?.job_content) ?? '';
  // Null means untouched, which also holds back the remark. A text deleted down to '' stays empty
  // and does not bring the stored one back.
  const [typed, setTyped] = useState<string | null>(null);
  // Set by focus events bubbling up to the wrapper; while it is true no section is passed, which
  // removes the step header.
  const [isTyping, setTyping] = useState(false);
  const text = typed ?? stored;
  // A count of 4 blocks the button, 5 lets it through.
  const isBrief = characterCount(text) < SHORTEST;

  const next = () => {
    sendAnswer(wizard.saveJobContent(text));
    return pushLocation('/register/education');
  };
  return (
    // The keyboard leaves little room: the header goes while somebody writes.
    <div
      class="h-full"
      onFocusIn={({ target }) => setTyping(target instanceof HTMLTextAreaElement)}
      onFocusOut={() => setTyping(false)}
    >
      <QuestionPage
        section={isTyping ? undefined : '工作经历'}
        question="请简单介绍一下工作内容"
        caption="保存 "
        onNext={isBrief ? null : next}
      >
        <TextArea
          label="工作内容"
          hint="清晰具体的描述工作内容会让你更受关注哦，单位可能会直接过滤完善度不够的投递简历，请至少输入5个字"
          rows={6}
          maxLength={2000}
          value={text}
          onChange={setTyped}
        />
        <p aria-live="polite" class="min-h-18 text-12 text-error">
          {typed !== null && isBrief && '输入工作内容，最少5个字'}
        </p>
      </QuestionPage>
    </div>
  );
}
