/*
 * Edits the resume's description as free text, with a side way through the tag page. What is shown
 * is the local edit, or the stored description as long as nothing was edited. Saving hands the
 * text to the wizard and closes the page without waiting for the service.
 */
import { useState } from 'preact/hooks';
import { pushPage, useHolder, useRoute, useWatch } from '../pages/index.ts';
import { characterCount } from '../records/characters.ts';
import { jobIntentionProvider } from '../subjects/resume/JobIntentionController.ts';
import { ResumeView } from '../subjects/resume/ResumeView.tsx';
import { Page } from '../ui/Page.tsx';
import { TextAction } from '../ui/TextAction.tsx';
import { TextArea } from '../ui/TextArea.tsx';
import { showCenterToast } from '../ui/toast.tsx';
import { useLeaveGuard } from '../ui/useLeaveGuard.ts';
import { insertComposed, LONGEST_ADVANTAGE } from './advantage.ts';
import { Entrance } from './Entrance.tsx';
import { PersonalAdvantagePage } from './pages.ts';
import { resumeWizardProvider } from './ResumeWizardController.ts';
import { sendAnswer } from './sendAnswer.ts';

const SHORTEST = 6;

/** Closes with the text. */
export function RegisterDescriptionPage() {
  const route = useRoute();
  const wizard = useHolder(resumeWizardProvider);
  const before = useWatch(jobIntentionProvider, ({ description }) => description) ?? '';
  // Null means untouched, which differs from an emptied field: an empty string stays empty instead
  // of bringing the stored description back.
  const [typed, setTyped] = useState<string | null>(null);
  const text = typed ?? before;
  // Counts for a stored text too, so saving checks it even when nothing was typed. The error line
  // below the field waits for a first edit.
  const isBrief = characterCount(text) < SHORTEST;
  useLeaveGuard(() => text !== before);

  const compose = async () => {
    const composed = await pushPage<string>(<PersonalAdvantagePage />);
    // A skipped tag page gives no text and leaves the field alone. The updater reads the edit as
    // it is when the other page closes, not as it was at the tap.
    if (composed) setTyped((now) => insertComposed(now ?? before, composed));
  };
  const save = () => {
    if (isBrief) return showCenterToast('请输入最少5个字以上');
    // Comes before closing: the call puts the text into the form and the queue of unsent answers
    // right away, and only the sending goes on afterwards.
    sendAnswer(wizard.saveDescription(text));
    route.close(text);
  };

  return (
    <Page right={<TextAction label="保存" onClick={save} />}>
      <ResumeView>
        {() => (
          <Entrance kind="question" class="min-h-full px-20 pt-10 pb-20 flex flex-col">
            <h1 class="text-20 font-bold leading-[1.3]">分享一下你的个人优势吧</h1>
            <button
              type="button"
              class="mt-20 p-12 rounded-10 border border-brand bg-tint text-left active:opacity-70"
              onClick={() => void compose()}
            >
              <span class="block text-14">不知道怎么写？选择标签直接生成个人优势</span>
              <span class="mt-4 block text-12 text-tertiary">从你的专业技能、性格、亮点等全方面的介绍自己</span>
              <span class="mt-10 w-80 h-24 grid place-items-center rounded-12 bg-brand text-13 text-on-brand">
                快速填写
              </span>
            </button>
            <TextArea
              class="mt-10"
              label="个人优势"
              hint="你的第二名片，请用1-2句话向单位介绍一下自己吧"
              rows={6}
              maxLength={LONGEST_ADVANTAGE}
              value={text}
              onChange={setTyped}
            />
            <p aria-live="polite" class="min-h-18 text-12 text-error">
              {typed !== null && isBrief && '输入工作内容，最少5个字'}
            </p>
          </Entrance>
        )}
      </ResumeView>
    </Page>
  );
}
