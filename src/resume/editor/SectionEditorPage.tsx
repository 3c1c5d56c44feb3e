import type { ComponentChildren } from 'preact';
import type { ApiError } from '../../net/index.ts';
import { useRoute } from '../../pages/index.ts';
import { showAppDialog } from '../../ui/dialog.tsx';
import { Page } from '../../ui/Page.tsx';
import { ThemedButton } from '../../ui/ThemedButton.tsx';
import { showToast } from '../../ui/toast.tsx';
import { runSaving } from './runSaving.ts';

interface Props {
  title: string;
  editor: {
    readonly state: { error: ApiError | null };
    save(): Promise<boolean>;
    delete?(): Promise<boolean>;
  };
  /** What the person is told to enter first; nothing when the section can be saved. */
  missing: () => string | null | undefined | false;
  /** Asked before an entry is deleted; a new entry has nothing to delete. */
  deleteQuestion?: string | null | false;
  /** The rows of the form. */
  children: ComponentChildren;
}

/** The page of one section or entry of the resume: rows that open editors, and below them what saves and deletes. */
export function SectionEditorPage({ title, editor, missing, deleteQuestion, children }: Props) {
  const route = useRoute();

  const save = async () => {
    const text = missing();
    if (text) showToast(text);
    else if (await runSaving({ running: '保存中...', done: '保存成功' }, editor, () => editor.save())) route.close();
  };

  const askToDelete = () =>
    showAppDialog({
      message: deleteQuestion || '',
      cancelText: '取消',
      onConfirm: async (closeDialog) => {
        const texts = { running: '删除中...', done: '删除成功' };
        if (!(await runSaving(texts, editor, async () => (await editor.delete?.()) ?? false))) return;
        closeDialog();
        route.close();
      },
    });

  return (
    <Page
      title={title}
      bottom={
        <div class="shrink-0 px-20 py-10 flex gap-10">
          {deleteQuestion && (
            <ThemedButton class="flex-1" background="var(--color-tertiary)" label="删除" onClick={askToDelete} />
          )}
          <ThemedButton class="flex-2" label="保存" onClick={save} />
        </div>
      }
    >
      <div class="px-20">{children}</div>
    </Page>
  );
}
