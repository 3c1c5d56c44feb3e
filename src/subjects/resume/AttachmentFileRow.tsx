import type { AttachmentFile } from '../../records/resume.ts';
import { AttachmentFileIcon } from './AttachmentFileIcon.tsx';

/** A resume file as it stands in lists and on cards: its kind, name, size and when it was uploaded. */
export const AttachmentFileInfo = ({ file }: { file: AttachmentFile }) => (
  <>
    <AttachmentFileIcon type={file.file_type} />
    <span class="flex-1 min-w-0">
      <span class="text-15 leading-[1.4] line-clamp-2 break-all">{file.file_origin_name || '附件简历'}</span>
      <span class="mt-2 block text-12 text-tertiary">
        {file.file_size}&ensp;{file.create_time}&ensp;上传
      </span>
    </span>
  </>
);

interface Props {
  file: AttachmentFile;
  chosen: boolean;
  onChoose(): void;
  onPreview?(): unknown;
}

/** One of the candidate's resume files, to choose from several. */
export const AttachmentFileRow = ({ file, chosen, onChoose, onPreview }: Props) => (
  <div class="pr-15 flex items-center border-t-[0.5px] border-second active:bg-second">
    <label class="flex-1 min-w-0 pl-15 py-12 flex items-center gap-12">
      <input type="radio" name="attachment" checked={chosen} class="radio" onChange={onChoose} />
      <AttachmentFileInfo file={file} />
    </label>
    {onPreview && (
      <button type="button" class="h-48 pl-12 text-13 text-link active:opacity-40" onClick={() => void onPreview()}>
        预览
      </button>
    )}
  </div>
);
