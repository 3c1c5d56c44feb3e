/*
 * Lets the candidate pick one attachment from a list in a bottom sheet. A tap on a row only marks
 * it; the button hands the marked file to the sheet's close function, which ends the promise with
 * it.
 */
import { useState } from 'preact/hooks';
import type { AttachmentFile, ResumeDetail } from '../records/resume.ts';
import { AttachmentFileRow } from '../subjects/resume/AttachmentFileRow.tsx';
import { PrimaryButtonBar } from '../ui/PrimaryButtonBar.tsx';
import { showTitledBottomSheet } from '../ui/sheet.tsx';

/** Which of several files goes along with the online resume; null when the sheet was closed. */
export const showAttachmentResumePicker = (resume: ResumeDetail): Promise<AttachmentFile | null> =>
  showTitledBottomSheet<AttachmentFile>(
    (close) => <AttachmentResumePickerSheet files={resume.attachment_list ?? []} onChoose={close} />,
    '选择附件简历',
  );

interface Props {
  /**
   * Rows are keyed by file id, so ids have to differ within the list.
   */
  files: readonly AttachmentFile[];
  onChoose: (file: AttachmentFile) => void;
}

function AttachmentResumePickerSheet({ files, onChoose }: Props) {
  // Holds the very object from the list, because the rows compare by identity. Until one is
  // marked, the button gets null for its handler.
  const [chosen, setChosen] = useState<AttachmentFile | null>(null);
  return (
    <>
      <p class="px-15 pb-10 text-13 text-secondary">选中的附件简历将和在线简历一起投递给单位</p>
      <fieldset aria-label="附件简历" class="max-h-[50vh] overflow-y-auto overscroll-contain">
        {files.map((file) => (
          <AttachmentFileRow key={file.id} file={file} chosen={file === chosen} onChoose={() => setChosen(file)} />
        ))}
      </fieldset>
      <PrimaryButtonBar caption="选好了" onClick={chosen && (() => onChoose(chosen))} />
    </>
  );
}
