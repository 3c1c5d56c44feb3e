import type { ComponentProps } from 'preact';
import { pushPage, pushSlideUpRoute } from '../../pages/index.ts';
import { perform } from '../../ui/perform.ts';
import { draftOf } from '../account/drafts.ts';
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
const write = ({ text, aiContentType, mayBeEmptied: _, ...page }: Question, begun = text ?? '') =>
  pushSlideUpRoute<string>(
    <TextareaInputPage {...page} content={begun} aiPolish={Boolean(aiContentType)} aiContentType={aiContentType} />,
  );

const isNew = (written: string, { text, mayBeEmptied }: Question) =>
  written !== (text ?? '') && (mayBeEmptied || written.trim() !== '');

/** Lets a person write a long text; null when they left it, or left it as it was. */
export async function askText(question: Question): Promise<string | null> {
  const written = await write(question);
  return written !== null && isNew(written, question) ? written : null;
}

interface Saving {
  /** Tells this text from all others. */
  name: string;
  save: (text: string) => Promise<unknown>;
  /** Told when it is saved. */
  done?: string;
}

/** Writes and saves. What could not be saved is there again when it is opened the next time. */
async function edit(
  { name, save, done }: Saving,
  open: (begun?: string) => Promise<string | null>,
  isWanted: (written: string) => boolean,
): Promise<void> {
  const draft = draftOf(`text ${name}`);
  const written = await open(draft.read() as string | undefined);
  if (written === null) return;
  if (!isWanted(written)) return draft.write(undefined);
  draft.write(written);
  const store = async () => {
    await save(written);
    draft.write(undefined);
  };
  await perform(store, { running: '保存中...', done });
}

/** Lets a person change a long text, and saves it. */
export const editText = ({ name, save, done, ...question }: Question & Saving): Promise<void> =>
  edit(
    { name, save, done },
    (begun) => write(question, begun),
    (written) => isNew(written, question),
  );

interface Line extends Omit<ComponentProps<typeof SingleLineInputPage>, 'initialValue'> {
  text: string | null | undefined;
}

/** The same for a text of one line, which can't be emptied. */
export const editLine = ({ name, save, done, text, ...page }: Line & Saving): Promise<void> =>
  edit(
    { name, save, done },
    (begun = text ?? '') => pushPage<string>(<SingleLineInputPage {...page} initialValue={begun} />),
    (written) => written !== '' && written !== text,
  );
