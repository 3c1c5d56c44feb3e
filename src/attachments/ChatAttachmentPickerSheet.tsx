/*
 * Lets the candidate choose one resume file to send in a chat and hands back its id. The sheet
 * draws the files held by resumeDetailProvider and reloads them once it is up. A tap on a file
 * merely marks it; the button below closes the sheet with the choice.
 */
import { useState } from 'preact/hooks';
import { pushPage, useAfterFirstFrame, useWatch } from '../pages/index.ts';
import type { AttachmentFile } from '../records/resume.ts';
import { AttachmentFileRow } from '../subjects/resume/AttachmentFileRow.tsx';
import { resumeDetailProvider } from '../subjects/resume/resumeDetail.ts';
import { Icon } from '../ui/Icon.tsx';
import { previewAttachment } from '../ui/media/previewAttachment.tsx';
import { PageStateView } from '../ui/PageStateView.tsx';
import { PrimaryButtonBar } from '../ui/PrimaryButtonBar.tsx';
import { showTitledBottomSheet } from '../ui/sheet.tsx';
import { ThemedButton } from '../ui/ThemedButton.tsx';
import { AttachmentResumeListPage } from './pages.ts';

/** Which resume file goes into a chat; null when the candidate changed their mind. */
export const chooseChatAttachment = (): Promise<number | null> =>
  showTitledBottomSheet<number>((close) => <ChatAttachmentPickerSheet onSelected={close} />, '选择附件简历');

function ChatAttachmentPickerSheet({ onSelected }: { onSelected: (attachmentId: number) => void }) {
  const { data, status, error } = useWatch(resumeDetailProvider);
  // The id is kept, not the file, so the mark holds when a reload brings new file objects.
  const [selected, setSelected] = useState<number | null>(null);
  // A file may have been uploaded from a computer meanwhile.
  useAfterFirstFrame(() => void resumeDetailProvider.holder.load());

  // An empty file_origin_name also falls back to file_name.
  const preview = ({ file_path, file_origin_name, file_name }: AttachmentFile) =>
    previewAttachment(file_path ?? '', file_origin_name || file_name || '');

  const files = data?.attachment_list ?? [];
  // Goes by the data, not the status: files already held stay on show during a reload.
  if (!data)
    return (
      <div class="min-h-220">
        <PageStateView status={status} error={error} onRetry={() => resumeDetailProvider.holder.load()} />
      </div>
    );
  // An empty list offers the way to the page where files are uploaded.
  if (files.length === 0) {
    return (
      <div class="h-260 flex flex-col items-center justify-center gap-16 text-14 text-secondary">
        <Icon name="document" size={48} strokeWidth={1} class="text-tertiary" />
        暂无上传附件简历
        <ThemedButton label="去上传" class="px-32" onClick={() => void pushPage(<AttachmentResumeListPage />)} />
      </div>
    );
  }
  // A file without an id is ruled out explicitly, or null would equal the initial null and look
  // chosen. The send button has no handler until a file is marked.
  return (
    <>
      <fieldset aria-label="附件简历" class="max-h-[50vh] overflow-y-auto overscroll-contain">
        {files.map((file) => (
          <AttachmentFileRow
            key={file.id}
            file={file}
            chosen={file.id !== null && file.id === selected}
            onChoose={() => setSelected(file.id)}
            onPreview={() => preview(file)}
          />
        ))}
      </fieldset>
      <PrimaryButtonBar caption="发送" onClick={selected ? () => onSelected(selected) : null} />
    </>
  );
}
