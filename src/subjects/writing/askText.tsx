import type { ComponentProps } from 'preact';
import { pushPage, pushSlideUpRoute } from '../../pages/index.ts';
import { perform } from '../../ui/perform.ts';
import { SingleLineInputPage, TextareaInputPage } from './pages.ts';

interface Question {
  title: string;
  hint?: string;
  /** As it is now. */
  text: string | null | undefined;
  maxLength: number;
  /** What "确定" asks for at the least, without blanks at the ends. */
  minLength?: number;
  /** What the text is about, for the AI that can polish it; without it none is offered. */
  aiContentType?: string;
  /** An emptied text is a change too. */
  mayBeEmptied?: boolean;
}

/** Opens the page for it; null when the person left it there. */
const write = (
  { text, aiContentType, mayBeEmptied: _, ...page }: Question,
  save?: (text: string) => Promise<boolean>,
) =>
  pushSlideUpRoute<string>(
    <TextareaInputPage
      {...page}
      content={text ?? ''}
      aiPolish={Boolean(aiContentType)}
      aiContentType={aiContentType}
      save={save}
    />,
  );

const isNew = (written: string, { text, mayBeEmptied }: Question) =>
  written !== (text ?? '') && (mayBeEmptied || written.trim() !== '');

/** Lets a person write a long text; null when they left it, or left it as it was. */
export async function askText(question: Question): Promise<string | null> {
  const written = await write(question);
  return written !== null && isNew(written, question) ? written : null;
}

interface Saving {
  save: (text: string) => Promise<unknown>;
  /** Told when it is saved. */
  done?: string;
}

const saver =
  ({ save, done }: Saving, isWanted: (written: string) => boolean) =>
  async (written: string) =>
    !isWanted(written) || Boolean(await perform(() => save(written), { running: '保存中...', done }));

/** Lets a person change a long text. What could not be saved stays in front of them. */
export const editText = ({ save, done, ...question }: Question & Saving): Promise<unknown> =>
  write(
    question,
    saver({ save, done }, (written) => isNew(written, question)),
  );

interface Line extends Omit<ComponentProps<typeof SingleLineInputPage>, 'initialValue' | 'save'> {
  text: string | null | undefined;
}

/** The same for a text of one line, which can't be emptied. */
export const editLine = ({ save, done, text, ...page }: Line & Saving): Promise<unknown> =>
  pushPage(
    <SingleLineInputPage
      {...page}
      initialValue={text ?? ''}
      save={saver({ save, done }, (written) => written !== '' && written !== text)}
    />,
  );
