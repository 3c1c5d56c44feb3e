import type { ComponentChildren } from 'preact';
import { pushPage } from '../../pages/index.ts';
import { TextareaInputPage } from '../../subjects/writing/pages.ts';
import { showAppDialog } from '../../ui/dialog.tsx';
import { showToast } from '../../ui/toast.tsx';

/** Says how a change went, unless its page was left. */
export async function tellChange(change: Promise<boolean>, done: string, isOpen: () => boolean): Promise<void> {
  const changed = await change;
  if (isOpen()) showToast(changed ? done : '操作失败，请重试');
}

/** Lets a person write a text of at most 100 characters; null when they left it, or left it as it was. */
export async function writeText(title: string, content = '', hint?: string): Promise<string | null> {
  const text = await pushPage<string>(
    <TextareaInputPage title={title} hint={hint} content={content} maxLength={100} />,
  );
  return text && text.trim() !== '' && text !== content ? text : null;
}

export const confirmDelete = (message: string, remove: () => unknown): Promise<void> =>
  showAppDialog({
    message,
    cancelText: '取消',
    onConfirm: (close) => {
      close();
      return remove();
    },
  });

interface LinkProps {
  danger?: boolean;
  children: ComponentChildren;
  onClick(): unknown;
}

/** What can be done with one text, written below it. */
export const PhraseAction = ({ danger, children, onClick }: LinkProps) => (
  <button
    type="button"
    class={`h-44 px-8 text-13 active:opacity-40 ${danger ? 'text-urgent' : 'text-link'}`}
    onClick={() => void onClick()}
  >
    {children}
  </button>
);
