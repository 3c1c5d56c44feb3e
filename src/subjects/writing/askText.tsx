import { pushSlideUpRoute } from '../../pages/index.ts';
import { perform } from '../../ui/perform.ts';
import { draftOf } from '../account/drafts.ts';
import { TextareaInputPage } from './pages.ts';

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

interface Saving extends Question {
  /** Tells this text from all others. */
  name: string;
  save: (text: string) => Promise<unknown>;
  /** Told when it is saved. */
  done?: string;
}

/** Saves the text too. What could not be saved is there again when it is opened the next time. */
export async function editText({ name, save, done, ...question }: Saving): Promise<void> {
  const draft = draftOf(`text ${name}`);
  const written = await write(question, draft.read() as string | undefined);
  if (written === null) return;
  if (!isNew(written, question)) return draft.write(undefined);
  draft.write(written);
  const store = async () => {
    await save(written);
    draft.write(undefined);
  };
  await perform(store, { running: '保存中...', done });
}
