import type { RefObject, TargetedEvent } from 'preact';
import { useMemo, useRef, useState } from 'preact/hooks';
import { MOVEMENT, useSetUp } from '../pages/index.ts';
import { CLEARED, followTyping } from './typedText.ts';

type TextInput = HTMLInputElement | HTMLTextAreaElement;

export interface TypedText<E extends TextInput> {
  value: string;
  /** `isCleared` tells the clear button from a text deleted letter by letter. */
  onChange: (text: string, isCleared: boolean) => void;
  /** In characters, as people count them. */
  maxLength?: number;
  fieldRef?: RefObject<E | null>;
  /** For a page with one field: it is ready to type in once the page stands still. */
  focusOnOpen?: boolean;
}

/** The properties that make an input or textarea one of ours. */
export function useTypedText<E extends TextInput>(
  { value, onChange, maxLength, fieldRef, focusOnOpen }: TypedText<E>,
  isPlain = false,
) {
  const own = useRef<E>(null);
  const ref = fieldRef ?? own;
  // A new object each time: the field then shows `value` again, also when the page refused the change.
  const [{ draft }, setDraft] = useState<{ draft: string | null }>({ draft: null });
  const newest = useRef({ value, maxLength, isPlain, onText: onChange, onDraft: (_: string | null) => {} });
  newest.current = { value, maxLength, isPlain, onText: onChange, onDraft: (text) => setDraft({ draft: text }) };
  const typing = useMemo(() => followTyping(() => newest.current), []);

  // The keyboard would make a page stumble that still slides in, and disturb whoever has tapped something meanwhile.
  useSetUp(() => {
    if (!focusOnOpen) return;
    const opened = setTimeout(() => ref.current?.focus({ preventScroll: true }), MOVEMENT);
    const giveUp = () => clearTimeout(opened);
    addEventListener('pointerdown', giveUp, { capture: true, once: true });
    return () => {
      giveUp();
      removeEventListener('pointerdown', giveUp, { capture: true });
    };
  });

  // The keyboard comes after the focus and may cover the field.
  useSetUp(() => {
    const stayInSight = () => {
      if (document.activeElement === ref.current) ref.current?.scrollIntoView({ block: 'nearest' });
    };
    visualViewport?.addEventListener('resize', stayInSight);
    return () => visualViewport?.removeEventListener('resize', stayInSight);
  });

  return {
    ref,
    value: draft ?? value,
    onInput: (event: TargetedEvent<E, InputEvent>) => typing.input(event.currentTarget, event),
    onCompositionEnd: (event: TargetedEvent<E>) => typing.compositionEnd(event.currentTarget),
  };
}

/** Empties a field, whatever an input method was composing in it, and tells its page. */
export function clearTextController(field: TextInput | null): void {
  if (!field) return;
  field.value = '';
  field.dispatchEvent(new InputEvent('input', { bubbles: true, detail: CLEARED }));
}
