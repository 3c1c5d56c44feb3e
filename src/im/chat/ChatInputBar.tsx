import { useEffect, useRef, useState } from 'preact/hooks';
import { pushPage, useHolder, useShownAgain, useWatch } from '../../pages/index.ts';
import { isWaiting, PageStatus } from '../../state/index.ts';
import { draftOf } from '../../subjects/account/drafts.ts';
import { Icon, type IconName } from '../../ui/Icon.tsx';
import { useFieldSizing } from '../../ui/useFieldSizing.ts';
import { useTypedText } from '../../ui/useTypedText.ts';
import { EmojiPicture } from '../emoji/EmojiPicture.tsx';
import { emojiTable } from '../emoji/emojiTable.ts';
import { CommonPhrasesPage } from '../pages.ts';
import { chatGreetingSettingsProvider } from '../phrases/ChatGreetingSettingsHolder.ts';

/** What opens below the field, in place of the keyboard. */
export type Panel = 'none' | 'face' | 'phrase' | 'tool';

export interface ChatQuickAction {
  type: 'image' | 'resume.send' | 'resume.request' | 'casting.invite' | 'interview.invite' | 'job.change';
  label: string;
  icon: IconName;
}

interface Props {
  /** What was typed for somebody is there again the next time. */
  peerUid: string;
  panel: Panel;
  onPanel(panel: Panel): void;
  /** False when the text was not taken: then it stays in the field. */
  onSend(text: string): boolean;
  actions: readonly ChatQuickAction[];
  onAction(action: ChatQuickAction): void;
}

/** A button that doesn't take the focus: the keyboard stays while the finger taps it. */
const keepsKeyboard = { onMouseDown: (event: Event) => event.preventDefault() };

export function ChatInputBar({ peerUid, panel, onPanel, onSend, ...tools }: Props) {
  // The phrases are there before somebody looks for them.
  useHolder(chatGreetingSettingsProvider);
  const [draft] = useState(() => draftOf(`typed ${peerUid}`));
  const typedBefore = () => (draft.read() as string | undefined) ?? '';
  const [text, setText] = useState(typedBefore);
  useEffect(() => {
    if (text !== typedBefore()) draft.write(text || undefined);
  }, [text]);
  // The same chat may have lain above, with a field of its own.
  useShownAgain(() => setText(typedBefore()));
  const fieldRef = useRef<HTMLTextAreaElement>(null);
  const field = useTypedText({ value: text, onChange: setText, fieldRef }, true);
  useFieldSizing(fieldRef, field.value);

  const togglePanel = (next: Panel) => {
    fieldRef.current?.blur();
    onPanel(panel === next ? 'none' : next);
  };
  const send = () => {
    if (text.trim() !== '' && onSend(text.trim())) setText('');
  };
  const sendPhrase = (phrase: string) => {
    onPanel('none');
    onSend(phrase);
  };
  const runTool = (action: ChatQuickAction) => {
    onPanel('none');
    tools.onAction(action);
  };
  return (
    <div class="bg-surface border-t-[0.5px] border-second">
      <div class="px-8 py-6 flex items-end gap-2">
        <button
          type="button"
          aria-label="常用语"
          aria-pressed={panel === 'phrase'}
          class="size-44 shrink-0 grid place-items-center"
          onClick={() => togglePanel('phrase')}
        >
          <span class="size-28 grid place-items-center rounded-full bg-brand text-14 text-white">常</span>
        </button>
        <textarea
          {...field}
          rows={1}
          aria-label="输入消息"
          placeholder="输入消息..."
          class="flex-1 min-w-0 max-h-100 px-12 py-11 resize-none rounded-8 bg-chip text-15 leading-[22px] placeholder:text-tertiary [field-sizing:content]"
          onFocus={() => onPanel('none')}
          onClick={() => onPanel('none')}
        />
        <BarButton
          icon={panel === 'face' ? 'keyboard' : 'smile'}
          label="表情"
          pressed={panel === 'face'}
          onClick={() => togglePanel('face')}
        />
        {text.trim() !== '' ? (
          <button
            type="button"
            {...keepsKeyboard}
            class="h-44 shrink-0 px-14 rounded-8 bg-brand text-14 text-white active:opacity-60"
            onClick={send}
          >
            发送
          </button>
        ) : (
          <BarButton icon="addCircle" label="更多功能" pressed={panel === 'tool'} onClick={() => togglePanel('tool')} />
        )}
      </div>
      {panel === 'phrase' && <PhrasePanel onSend={sendPhrase} />}
      {panel === 'tool' && <ToolPanel {...tools} onAction={runTool} />}
      {panel === 'face' && <FacePanel onChoose={(value) => setText((typed) => typed + value)} />}
    </div>
  );
}

interface BarButtonProps {
  icon: IconName;
  label: string;
  pressed: boolean;
  onClick(): void;
}

const BarButton = ({ icon, label, pressed, onClick }: BarButtonProps) => (
  <button
    type="button"
    aria-label={label}
    aria-pressed={pressed}
    class="size-44 shrink-0 grid place-items-center text-secondary active:opacity-40"
    onClick={onClick}
  >
    <Icon name={icon} size={26} />
  </button>
);

function PhrasePanel({ onSend }: { onSend(text: string): void }) {
  const { phrasesInOrder: phrases, pageStatus } = useWatch(chatGreetingSettingsProvider);
  const { load } = useHolder(chatGreetingSettingsProvider);
  const text = 'px-16 py-11 text-14 leading-[1.5]';
  return (
    <div class="max-h-220 py-8 flex flex-col">
      <div class="min-h-0 overflow-y-auto overscroll-contain">
        {pageStatus === PageStatus.errorState ? (
          <button type="button" class={`${text} text-tertiary`} onClick={load}>
            加载失败！点击重试！
          </button>
        ) : (
          phrases.length === 0 && (
            <p class={`${text} text-tertiary`}>{isWaiting(pageStatus) ? '加载中...' : '暂无常用语'}</p>
          )
        )}
        {phrases.map(({ id, content }, i) => (
          <button
            key={id ?? i}
            type="button"
            class={`${text} w-full border-b-[0.5px] border-second text-left [overflow-wrap:anywhere] active:bg-subtle`}
            onClick={() => onSend(content ?? '')}
          >
            {content}
          </button>
        ))}
      </div>
      <button
        type="button"
        class="shrink-0 self-start h-44 px-16 text-14 text-link active:opacity-40"
        onClick={() => pushPage(<CommonPhrasesPage />)}
      >
        管理常用语
      </button>
    </div>
  );
}

const ToolPanel = ({ actions, onAction }: Pick<Props, 'actions' | 'onAction'>) => (
  <div class="px-20 py-16 flex flex-wrap gap-x-28 gap-y-16">
    {actions.map((action) => (
      <button
        key={action.type}
        type="button"
        class="w-64 flex flex-col items-center gap-6 text-12 text-secondary active:opacity-40"
        onClick={() => onAction(action)}
      >
        <span class="size-52 grid place-items-center rounded-12 bg-chip text-primary">
          <Icon name={action.icon} size={24} />
        </span>
        {action.label}
      </button>
    ))}
  </div>
);

const FacePanel = ({ onChoose }: { onChoose(value: string): void }) => (
  <div class="h-200 px-8 py-4 grid grid-cols-[repeat(auto-fill,minmax(44px,1fr))] overflow-y-auto overscroll-contain">
    {emojiTable.map(({ code, value }) => (
      <button
        key={code}
        type="button"
        aria-label={value.slice(1, -1)}
        class="aspect-square grid place-items-center active:opacity-40"
        onClick={() => onChoose(value)}
      >
        <EmojiPicture code={code} size={26} />
      </button>
    ))}
  </div>
);
