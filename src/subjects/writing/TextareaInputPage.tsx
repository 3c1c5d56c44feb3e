import { useRef, useState } from 'preact/hooks';
import { pushLocation, useAfterFirstFrame, useHolder, useRoute, useShownAgain, useWatch } from '../../pages/index.ts';
import { characterCount, firstCharacters } from '../../records/characters.ts';
import type { AiQuota } from '../../records/writing.ts';
import { Icon } from '../../ui/Icon.tsx';
import { Page } from '../../ui/Page.tsx';
import { showModalSheet } from '../../ui/sheet.tsx';
import { TextAction } from '../../ui/TextAction.tsx';
import { TextArea } from '../../ui/TextArea.tsx';
import { showCenterToast, showToast } from '../../ui/toast.tsx';
import { useLeaveGuard } from '../../ui/useLeaveGuard.ts';
import { useNewDay } from '../../ui/useNewDay.ts';
import { type PolishMode, polishModes } from './AiPolishNotifier.ts';
import { AiPolishSheet } from './AiPolishSheet.tsx';
import { canUsePolish, polishQuotaProvider } from './PolishQuotaNotifier.ts';
import { showPolishLimitSheet } from './polishLimitSheet.tsx';

interface Props {
  title?: string;
  hint?: string;
  content?: string;
  maxLength: number;
  /** What "确定" asks for at the least, without blanks at the ends. */
  minLength?: number;
  aiPolish?: boolean;
  aiContentType?: string;
  /** Runs before the page closes; it stays open, with the text in it, unless this brings true. */
  save?: (text: string) => Promise<boolean>;
}

/** Edits one long text; closes with it as it was typed, or with nothing when the person leaves. */
export function TextareaInputPage(props: Props) {
  const {
    title = '',
    hint = '请输入',
    content = '',
    maxLength,
    minLength = 0,
    aiPolish,
    aiContentType = '',
    save,
  } = props;
  const route = useRoute();
  const [text, setText] = useState(content);
  const field = useRef<HTMLTextAreaElement>(null);
  useLeaveGuard(() => text !== content);

  const confirm = async () => {
    if (characterCount(text.trim()) < minLength) showCenterToast(`请输入最少${minLength}个字`);
    else if (!save || (await save(text))) route.close(text);
  };
  return (
    <Page
      title={title}
      right={<TextAction label="确定" onClick={confirm} />}
      bottom={
        aiPolish && (
          <PolishBar text={text} contentType={aiContentType} maxLength={maxLength} onResult={setText} field={field} />
        )
      }
    >
      <TextArea
        class="h-full px-15 pt-10 pb-10"
        label={title || hint}
        hint={hint}
        value={text}
        onChange={setText}
        maxLength={maxLength}
        fieldRef={field}
        focusOnOpen
      />
    </Page>
  );
}

interface PolishBarProps {
  text: string;
  contentType: string;
  maxLength: number;
  onResult: (text: string) => void;
  field: { current: HTMLTextAreaElement | null };
}

const quotaText = ({ isUnlimited, remaining }: AiQuota): string =>
  isUnlimited ? '会员无限使用' : `今日剩余 ${remaining} 次`;

function PolishBar({ text, contentType, maxLength, onResult, field }: PolishBarProps) {
  const quota = useWatch(polishQuotaProvider);
  const quotaHolder = useHolder(polishQuotaProvider);
  const [isAsked, setAsked] = useState(false);
  useAfterFirstFrame(() => void polishQuotaProvider.holder.load().then(() => setAsked(true)));
  // The page above may have sold more uses.
  useShownAgain(() => void polishQuotaProvider.holder.load());
  useNewDay(() => polishQuotaProvider.holder.load());

  const polish = async (mode: PolishMode) => {
    if (!text.trim()) return void showToast('请先输入内容');
    if (!canUsePolish(quota)) return showPolishLimitSheet();
    field.current?.blur();
    let limitReached = false;
    const result = await showModalSheet<string>(
      (close) => (
        <AiPolishSheet
          mode={mode}
          contentType={contentType}
          text={text}
          maxLength={maxLength}
          onQuota={(next) => quotaHolder.setState(next)}
          onLimitReached={() => {
            limitReached = true;
            close();
          }}
        />
      ),
      { label: `AI ${mode.label}`, class: 'rounded-t-20 bg-surface' },
    );
    if (result) onResult(firstCharacters(result, maxLength));
    if (!limitReached) return;
    quotaHolder.markExhausted();
    await showPolishLimitSheet();
  };

  return (
    <div class="shrink-0 px-15 pt-6 border-t border-second">
      <div class="flex items-center gap-10">
        <span class="shrink-0 px-8 py-4 rounded-6 gilded text-12 font-bold">AI+</span>
        <div class="flex gap-8 overflow-x-auto">
          {polishModes.map((mode) => (
            <button
              key={mode.key}
              type="button"
              class="group shrink-0 min-h-44 flex items-center"
              onClick={() => void polish(mode)}
            >
              <span class="px-14 py-5 rounded-20 border border-gilt/50 bg-cream text-12 font-semibold text-gold group-active:opacity-60">
                {mode.label}
              </span>
            </button>
          ))}
        </div>
      </div>
      <div class="flex items-center gap-4 text-11">
        <span class={`grow flex items-center gap-4 ${quota?.isUnlimited ? 'text-gold' : 'text-tertiary'}`}>
          <Icon name={quota?.isUnlimited ? 'crown' : 'bolt'} size={14} />
          {quota ? quotaText(quota) : isAsked ? '以实际额度为准' : '额度加载中...'}
        </span>
        <button
          type="button"
          class="min-h-44 text-gold"
          onClick={() => void pushLocation('/my/benefit', { group: 'RESUME_DIAGNOSIS' })}
        >
          购买次数 &gt;
        </button>
      </div>
    </div>
  );
}
