import { useState } from 'preact/hooks';
import type { AttachmentFile } from '../records/account.ts';
import type { ResumeDetail } from '../records/resume.ts';
import { Icon } from '../ui/Icon.tsx';
import { PrimaryButtonBar } from '../ui/PrimaryButtonBar.tsx';
import { showTitledBottomSheet } from '../ui/sheet.tsx';

/** Which of several files goes along with the online resume; null when the sheet was closed. */
export const showAttachmentResumePicker = (resume: ResumeDetail): Promise<AttachmentFile | null> =>
  showTitledBottomSheet<AttachmentFile>(
    (close) => <AttachmentResumePickerSheet files={resume.attachment_list ?? []} onChoose={close} />,
    '选择附件简历',
  );

interface Props {
  files: readonly AttachmentFile[];
  onChoose: (file: AttachmentFile) => void;
}

function AttachmentResumePickerSheet({ files, onChoose }: Props) {
  const [chosen, setChosen] = useState<AttachmentFile | null>(null);
  return (
    <>
      <p class="px-15 pb-10 text-13 text-secondary">选中的附件简历将和在线简历一起投递给单位</p>
      <fieldset aria-label="附件简历" class="max-h-[50dvh] overflow-y-auto overscroll-contain">
        {files.map((file) => (
          <FileRow key={file.id} file={file} chosen={file === chosen} onChoose={() => setChosen(file)} />
        ))}
      </fieldset>
      <PrimaryButtonBar caption="选好了" onClick={chosen && (() => onChoose(chosen))} />
    </>
  );
}

const colours: Record<string, string> = {
  pdf: '#e5484d',
  doc: '#2f6fde',
  docx: '#2f6fde',
  png: '#0f8f7e',
  jpg: '#0f8f7e',
};

const FileRow = ({ file, chosen, onChoose }: { file: AttachmentFile; chosen: boolean; onChoose: () => void }) => (
  <label class="px-15 py-12 flex items-center gap-12 border-t-[0.5px] border-second active:bg-second">
    <input type="radio" name="attachment" checked={chosen} class="radio" onChange={onChoose} />
    <Icon name="document" size={28} color={colours[file.file_type ?? '']} />
    <span class="flex-1 min-w-0">
      <span class="text-15 leading-[1.4] line-clamp-2 break-all">{file.file_origin_name}</span>
      <span class="mt-2 block text-12 text-tertiary">
        {file.file_size}&ensp;{file.create_time}&ensp;上传
      </span>
    </span>
  </label>
);
