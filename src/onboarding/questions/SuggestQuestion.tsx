/*
 * Asks for one name in a search field and offers completions below it. What is typed goes both
 * into local state, for the field, and into the typedText holder, which OfferedNames receives
 * together with the suggestions. The button and a tapped suggestion both end in onAnswer, which
 * the caller supplies.
 */
import type { ComponentChildren } from 'preact';
import { useState } from 'preact/hooks';
import { useAfterFirstFrame } from '../../pages/index.ts';
import type { Source, StateHolder } from '../../state/index.ts';
import { OfferedNames } from '../../subjects/writing/OfferedNames.tsx';
import type { Suggestions } from '../../subjects/writing/useSuggestions.ts';
import { SearchField } from '../../ui/TextField.tsx';
import { QuestionPage } from './QuestionPage.tsx';

interface Props<T> {
  section: '工作经历' | '教育经历';
  question: string;
  note?: ComponentChildren;
  hint: string;
  /** What a usable name holds; another one is remarked on and still accepted. */
  pattern: RegExp;
  /**
   * Shown for a non-empty typed text that fails the pattern; a stored name is not judged until it
   * is edited.
   */
  remark: string;
  stored: string | null | undefined;
  /** A stored name brings its suggestions along. */
  suggestsForStored?: boolean;
  /**
   * The source is read by the list, and its holder is what this component writes to.
   */
  typedText: Source<string> & { readonly holder: StateHolder<string> };
  suggestions: Source<Suggestions<T>>;
  /** Saves the name and leads on. */
  onAnswer: (name: string) => unknown;
}

/** Asks for a name that the service can complete; a tapped suggestion answers at once. */
export function SuggestQuestion<T extends { title: string }>(props: Props<T>) {
  const { note, hint, pattern, remark, typedText, suggestions, suggestsForStored, onAnswer, ...question } = props;
  const [typed, setTyped] = useState<string | null>(null);
  // Keeps the list away until there was something to ask for; clearing the field hides it again.
  const [asked, setAsked] = useState(false);
  const text = typed ?? props.stored ?? '';

  // An empty text is ignored: the holder keeps its last value.
  const ask = (next: string) => {
    if (!next) return;
    typedText.holder.setState(next);
    setAsked(true);
  };
  // Asks once for the name the field opens with; with nothing stored, ask returns at once.
  useAfterFirstFrame(() => suggestsForStored && ask(text));

  return (
    <QuestionPage section={question.section} question={question.question} onNext={text ? () => onAnswer(text) : null}>
      {note && <p class="-mt-10 mb-20 text-13 leading-[1.5] text-tertiary">{note}</p>}
      <SearchField
        class=""
        label={question.question}
        hint={hint}
        value={text}
        onChange={(next, isCleared) => {
          setTyped(next);
          if (isCleared) setAsked(false);
          else ask(next);
        }}
        error={typed && !pattern.test(typed) ? remark : null}
      />
      {asked && (
        <div class="mt-6 -mx-10">
          <OfferedNames
            typedText={typedText}
            suggestions={suggestions}
            onPick={({ title }) => {
              // The field takes the title before the answer is sent; an empty title is shown but
              // not answered.
              setTyped(title);
              if (title) onAnswer(title);
            }}
          />
        </div>
      )}
    </QuestionPage>
  );
}
