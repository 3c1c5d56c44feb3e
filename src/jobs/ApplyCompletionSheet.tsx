/*
 * Walks a candidate through what the resume lacks, one step at a time, in a bottom sheet. The list
 * of gaps is worked out when the sheet opens; its first entry picks a step from a table, and that
 * step saves through the function it is handed, which drops the entry and so brings up the next.
 * When the list runs out the sheet closes with true, and closing it otherwise gives false.
 */
import type { ComponentType } from 'preact';
import { useState } from 'preact/hooks';
import { trainingStatusOptions } from '../records/options.ts';
import type { ResumeDetail } from '../records/resume.ts';
import { draftOf } from '../subjects/account/drafts.ts';
import { saveDescription, saveTrainingStatus } from '../subjects/resume/resumeChanges.ts';
import { resumeDetailProvider } from '../subjects/resume/resumeDetail.ts';
import { OptionChipSelector } from '../ui/choiceChips.tsx';
import { PrimaryButtonBar } from '../ui/PrimaryButtonBar.tsx';
import { perform } from '../ui/perform.ts';
import { showTitledBottomSheet } from '../ui/sheet.tsx';
import { TextArea } from '../ui/TextArea.tsx';
import { type StepProps, StepTitle } from './completionStep.tsx';
import { FirstEducationStep } from './FirstEducationStep.tsx';
import { gapsToFill, type ResumeGap, SHORTEST_DESCRIPTION } from './resumeGaps.ts';

/** Asks for what employers look at first and the resume lacks. True once all of it is saved. */
export const showApplyCompletionSheet = async (resume: ResumeDetail | null): Promise<boolean> =>
  (await showTitledBottomSheet<boolean>(
    (close) => <ApplyCompletionSheet resume={resume} onDone={() => close(true)} />,
    '投递小提示',
  )) === true;

function ApplyCompletionSheet({ resume, onDone }: { resume: ResumeDetail | null; onDone: () => void }) {
  // Worked out once, from the resume as it was on opening. From then on the list is only shortened
  // by saving, so a later change to the prop doesn't bring a step back.
  const [gaps, setGaps] = useState(() => gapsToFill(resume));
  const save = async (change: () => Promise<void>) => {
    // A save that didn't succeed leaves the list alone, so the same step stays with its input and
    // can be tried again.
    if (!(await perform(change, { running: '保存中...' }))) return;
    // With ['trainingStatus', 'description'] the first save leaves ['description'] and the second
    // leaves [], which calls onDone.
    const left = gaps.slice(1);
    setGaps(left);
    if (left.length === 0) onDone();
  };
  // An empty list gives no step, and the sheet then shows just its opening line.
  const Step = gaps[0] && steps[gaps[0]];
  return (
    <>
      <p class="px-15 pb-10 text-13 text-secondary">您的以下信息单位非常重视，请完善以下简历信息~</p>
      {Step && <Step resume={resume} save={save} />}
    </>
  );
}

function TrainingStep({ save }: StepProps) {
  // Null means not chosen yet and keeps the button off. The test is against null, so a status of 0
  // would count as an answer.
  const [status, setStatus] = useState<number | null>(null);
  return (
    <>
      <div class="px-15">
        <StepTitle>是否完成规培</StepTitle>
        <OptionChipSelector hint="请选择规培状态" options={trainingStatusOptions} onChanged={setStatus} />
      </div>
      <PrimaryButtonBar
        caption="下一步"
        onClick={status === null ? null : () => save(() => saveTrainingStatus(status))}
      />
    </>
  );
}

/** Closing the sheet loses nothing that was written here, until the resume says something else. */
const draft = draftOf('advantage while applying', () => resumeDetailProvider.read().data?.resume?.description);

function DescriptionStep({ resume, save }: StepProps) {
  // An unfinished draft goes before the description on the resume, and with neither the field
  // starts empty.
  const [text, setText] = useState(() => `${draft.read() ?? resume?.resume?.description ?? ''}`);
  const isBrief = text.length < SHORTEST_DESCRIPTION;
  return (
    <>
      <div class="px-15">
        <StepTitle note="（20个字以上）">请完善个人优势</StepTitle>
        <TextArea
          label="个人优势"
          hint="你的第二名片，请用1-2句话向单位介绍一下自己吧"
          rows={5}
          maxLength={1000}
          value={text}
          onChange={(written) => {
            setText(written);
            // Emptied text is written as undefined, since an empty string would get past the ??
            // above and hide the resume's own description next time.
            draft.write(written || undefined);
          }}
          class="mt-10 p-12 rounded-8 bg-subtle"
        />
        <p aria-live="polite" class="mt-6 min-h-18 text-12 text-error">
          {text && isBrief && '输入个人优势，最少20个字'}
        </p>
      </div>
      <PrimaryButtonBar caption="下一步" onClick={isBrief ? null : () => save(() => saveDescription(text))} />
    </>
  );
}

/**
 * The Record type makes the compiler ask for a step whenever a new kind of gap is added.
 */
const steps: Record<ResumeGap, ComponentType<StepProps>> = {
  trainingStatus: TrainingStep,
  firstEducation: FirstEducationStep,
  description: DescriptionStep,
};
