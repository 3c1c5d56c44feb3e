/*
 * Lets the recruiter write a job description by hand or have the AI write one. The text stays in
 * this page until it is saved: closing hands it to the page that opened this one, and `about`
 * itself is never changed. An AI text is only put into the field, so it can still be edited and
 * has to be saved like any other.
 */
import { useRef, useState } from 'preact/hooks';
import { useRoute } from '../../pages/index.ts';
import { firstCharacters } from '../../records/characters.ts';
import { Page } from '../../ui/Page.tsx';
import { PageHeading } from '../../ui/PageHeading.tsx';
import { showModalSheet } from '../../ui/sheet.tsx';
import { TextAction } from '../../ui/TextAction.tsx';
import { TextArea } from '../../ui/TextArea.tsx';
import { showCenterToast } from '../../ui/toast.tsx';
import { useLeaveGuard } from '../../ui/useLeaveGuard.ts';
import { AiJobDescSheet } from './AiJobDescSheet.tsx';
import { AiMark } from './AiMark.tsx';
import { type AiTextFillResult, applyAiText, buildAiJobDescPrompt, isLongEnough } from './description.ts';
import type { JobFormState } from './JobForm.ts';

/**
 * Limits both typing and what the AI adds, since text set by code doesn't pass through the field's
 * own limit.
 */
const LONGEST_DESCRIPTION = 5000;

/** Closes with the description; the AI writes one from what is known of the job. */
export function JobDescriptionInputPage({ about }: { about: JobFormState }) {
  const route = useRoute();
  // The text at opening, used to tell whether leaving would lose something. The warning about a
  // short text also waits for a change from it.
  const before = about.description ?? '';
  const [text, setText] = useState(before);
  const field = useRef<HTMLTextAreaElement>(null);
  useLeaveGuard(() => text !== before);

  const save = () => {
    if (isLongEnough(text)) route.close(text);
    else showCenterToast('请输入最少20个字以上');
  };
  const openAiWriter = async () => {
    // Takes the focus from the field so that the on-screen keyboard doesn't stay open over the
    // sheet.
    field.current?.blur();
    // Passes the text as it is in the field now, which may differ from the description in `about`.
    const request = { title: about.title ?? '', rawText: buildAiJobDescPrompt(about), currentDesc: text };
    const written = await showModalSheet<AiTextFillResult>(() => <AiJobDescSheet request={request} />, {
      label: 'AI帮写描述',
      class: 'rounded-t-16 bg-surface',
    });
    // A sheet closed without a result changes nothing. The limit applies after the texts are
    // combined: 4900 characters with 300 appended would exceed 5000, so the end is cut off.
    if (written?.text) setText(firstCharacters(applyAiText(text, written), LONGEST_DESCRIPTION));
  };

  return (
    <Page
      right={<TextAction label="保存" onClick={save} />}
      bottom={
        <button
          type="button"
          class="shrink-0 h-50 px-15 flex items-center gap-8 border-t-[0.5px] border-outline text-15 text-link active:opacity-60"
          onClick={() => void openAiWriter()}
        >
          <AiMark />
          AI帮写描述
        </button>
      }
    >
      <div class="h-full min-h-260 px-15 pb-10 flex flex-col">
        <PageHeading
          title="职位描述"
          subtitle="请勿填写QQ、微信、电话等联系方式及特殊符号、性别歧视词、违反劳动法相关内容、否则有可能导致您的账号被封禁。"
        />
        <TextArea
          class="mt-15 grow min-h-0"
          label="职位描述"
          hint="填写职位描述，最少20个字"
          value={text}
          onChange={setText}
          maxLength={LONGEST_DESCRIPTION}
          fieldRef={field}
          focusOnOpen={!before}
        />
        {text !== before && !isLongEnough(text) && (
          <p role="alert" class="text-12 leading-[1.4] text-error">
            输入职位描述，最少20个字
          </p>
        )}
      </div>
    </Page>
  );
}
