import { expect, test } from 'vitest';
import { CLEARED, followTyping, type TextElement } from './typedText.ts';

function openField(options: { value?: string; maxLength?: number; isPlain?: boolean } = {}) {
  const told: string[] = [];
  let value = options.value ?? '';
  const field: TextElement = {
    value,
    selectionStart: null,
    setSelectionRange(start) {
      field.selectionStart = start;
    },
  };
  const typing = followTyping(() => ({
    ...options,
    value,
    onDraft: () => {},
    onText: (text, isCleared) => {
      value = text;
      told.push(isCleared ? `cleared ${text}` : text);
    },
  }));
  const write = (text: string, event: Partial<InputEvent> = {}) => {
    field.value = text;
    field.selectionStart = text.length;
    typing.input(field, { isComposing: false, detail: 0, ...event });
  };
  return {
    told,
    field,
    write,
    compose: (text: string) => write(text, { isComposing: true }),
    end: () => typing.compositionEnd(field),
  };
}

test('An unfinished word is nobody’s business: only the chosen characters are told, and counted', () => {
  const { told, field, write, compose, end } = openField({ maxLength: 3 });
  compose('hu');
  compose('hushi');
  expect([told, field.value]).toEqual([[], 'hushi']);
  field.value = '护士';
  end();
  compose('护士zhang');
  field.value = '护士长们';
  field.selectionStart = 4;
  end();
  write('护士长');
  expect(told).toEqual(['护士', '护士长', '护士长']);
});

test('Emptied by its clear button in the middle of a word, a field stays empty', () => {
  const { told, write, compose, end } = openField();
  compose('zhang');
  write('', { detail: CLEARED });
  end();
  expect(told).toEqual(['cleared ']);
});

test('Numbers and addresses count at every stroke, also when the keyboard composes them', () => {
  const { told, compose, end } = openField({ isPlain: true });
  compose('a');
  compose('ab');
  end();
  expect(told).toEqual(['a', 'ab']);
});

test('A stored text beyond today’s limit can shrink, and loses nothing by itself', () => {
  const { told, write } = openField({ value: '一二三四五', maxLength: 3 });
  write('一二三四五六');
  write('一二三四');
  write('一二三四五');
  expect(told).toEqual(['一二三四五', '一二三四', '一二三四']);
});
