/*
 * Checks a picked file by name and size, and uploads it as a resume attachment. The upload runs as
 * a resume change, with an entry that carries just the file's name, and afterwards the resume is
 * fetched again. A failure of that last fetch is ignored, so it doesn't make the upload look
 * failed.
 */
import { contentTypeOf } from '../platform/contentTypes.ts';
import { Files, type PickedFile } from '../platform/files.ts';
import { AttachmentFile } from '../records/resume.ts';
import { changeResume } from '../subjects/resume/resumeChanges.ts';
import { resumeDetailProvider } from '../subjects/resume/resumeDetail.ts';
import { resumeEntrySaver } from '../subjects/resume/resumeEntrySaver.ts';
import { AttachmentApi } from './AttachmentApi.ts';

export const ATTACHMENT_KINDS = ['jpg', 'jpeg', 'png', 'pdf', 'docx', 'doc'];
const LARGEST = 10 * 1024 * 1024;

/** Why a file can't be a resume attachment; null when it can. */
export function refusalOf({ name, size }: Pick<PickedFile, 'name' | 'size'>): string | null {
  // "cv.final.PDF" gives "pdf"; a name without a dot gives an empty text, which is refused.
  const extension = name.includes('.') ? name.slice(name.lastIndexOf('.') + 1).toLowerCase() : '';
  if (!ATTACHMENT_KINDS.includes(extension)) return '仅支持PDF、DOC、DOCX、JPG、PNG格式';
  // Exactly 10485760 bytes still pass.
  return size > LARGEST ? '文件大小不能超过10M' : null;
}

export async function uploadAttachment({ path, name }: PickedFile, readIt: boolean): Promise<void> {
  // The service knows photos by this type alone.
  const type = contentTypeOf(name).replace('image/jpeg', 'image/jpg');
  // Read before the change begins, so an unreadable file ends the upload with nothing sent.
  const file = new File([await Files.read(path)], name, { type });
  const upload = resumeEntrySaver<AttachmentFile>(
    ({ attachment_list }) => attachment_list,
    async () => {
      await AttachmentApi.uploadAttachment(file, readIt);
      return { data: null };
    },
  );
  await changeResume(() => upload(new AttachmentFile({ file_origin_name: name })));
  // The answer doesn't bring the file.
  await resumeDetailProvider.holder.fresh().catch(() => {});
}
