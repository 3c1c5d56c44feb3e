import type { ComponentChildren } from 'preact';
import { confirmed } from '../../ui/dialog.tsx';
import { perform } from '../../ui/perform.ts';

/** How many characters a prepared text may have. */
export const LONGEST = 100;

export async function remove(message: string, run: () => Promise<void>): Promise<void> {
  if (await confirmed({ message })) await perform(run, { running: '删除中...', done: '删除成功' });
}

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
