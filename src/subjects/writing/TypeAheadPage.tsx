import type { ComponentChildren } from 'preact';
import { useState } from 'preact/hooks';
import { useAfterFirstFrame } from '../../pages/index.ts';
import type { Source, StateHolder } from '../../state/index.ts';
import { CommonTitleBar } from '../../ui/CommonTitleBar.tsx';
import { Icon, type IconName } from '../../ui/Icon.tsx';
import { Page } from '../../ui/Page.tsx';
import { TextAction } from '../../ui/TextAction.tsx';
import { TextField } from '../../ui/TextField.tsx';
import { OfferedNames } from './OfferedNames.tsx';
import type { Suggestions } from './useSuggestions.ts';

interface Props<T> {
  title: string;
  content: string;
  maxLength: number;
  /** Where the typed text is kept: the suggestions follow it. */
  typedText: Source<string> & { readonly holder: StateHolder<string> };
  suggestions: Source<Suggestions<T>>;
  /** The clear button leaves the suggestions as they are. */
  keepsListWhenCleared?: boolean;
  onPick: (item: T) => void;
  onConfirm: (text: string) => void;
  onBack?: () => void;
  /** Above the field, where the title bar is to stay empty. */
  heading?: ComponentChildren;
  hint?: string;
  confirmLabel?: string;
  /** Before the text. */
  icon?: IconName;
  /** An empty text can't be confirmed. */
  required?: boolean;
  /** What is wrong with a text that was typed. */
  errorOf?: (text: string) => string | null;
}

/** One types a name, and picks from what the service offers or confirms one's own. */
export function TypeAheadPage<T extends { title: string }>(props: Props<T>) {
  const { title, content, maxLength, typedText, suggestions, onPick, onConfirm, onBack, heading } = props;
  const [text, setText] = useState(content);
  // Until then the kept text is that of the last visit.
  const [ready, setReady] = useState(false);
  useAfterFirstFrame(() => {
    typedText.holder.setState(content);
    setReady(true);
  });
  const confirm = (
    <TextAction
      label={props.confirmLabel ?? '确定'}
      faded={props.required && text === ''}
      onClick={() => onConfirm(text.trim())}
    />
  );
  return (
    <Page
      bar={
        <CommonTitleBar
          title={heading ? undefined : title}
          trailing={confirm}
          onBack={onBack}
          showDivider={false}
          withStatusBarPadding
        />
      }
    >
      {heading}
      <div class="sticky top-0 z-10 px-15 bg-surface">
        <TextField
          label={title}
          hint={props.hint ?? '请输入'}
          error={text === content ? null : props.errorOf?.(text)}
          value={text}
          maxLength={maxLength}
          leading={props.icon && <Icon name={props.icon} class="text-tertiary" />}
          onChange={(next, isCleared) => {
            setText(next);
            if (!(isCleared && props.keepsListWhenCleared)) typedText.holder.setState(next);
          }}
          focusOnOpen
        />
      </div>
      {ready && <OfferedNames typedText={typedText} suggestions={suggestions} onPick={onPick} />}
    </Page>
  );
}
