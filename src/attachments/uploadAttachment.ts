import { answeredOrDone } from '../net/index.ts';
import { contentTypeOf } from '../platform/contentTypes.ts';
import { Files, type PickedFile } from '../platform/files.ts';
import type { AttachmentFile } from '../records/resume.ts';
import { ResumeApi } from '../subjects/resume/ResumeApi.ts';
import { changeResume } from '../subjects/resume/resumeChanges.ts';
import { resumeDetailProvider } from '../subjects/resume/resumeDetail.ts';
import { AttachmentApi } from './AttachmentApi.ts';

export const ATTACHMENT_KINDS = ['jpg', 'jpeg', 'png', 'pdf', 'docx', 'doc'];
const LARGEST = 10 * 1024 * 1024;

/** Why a file can't be a resume attachment; null when it can. */
export function refusalOf({ name, size }: Pick<PickedFile, 'name' | 'size'>): string | null {
  const extension = name.includes('.') ? name.slice(name.lastIndexOf('.') + 1).toLowerCase() : '';
  if (!ATTACHMENT_KINDS.includes(extension)) return '仅支持PDF、DOC、DOCX、JPG、PNG格式';
  return size > LARGEST ? '文件大小不能超过10M' : null;
}

export async function uploadAttachment({ path, name }: PickedFile, readIt: boolean): Promise<void> {
  // The service knows photos by this type alone.
  const type = contentTypeOf(name).replace('image/jpeg', 'image/jpg');
  const file = new File([await Files.read(path)], name, { type });
  const before = resumeDetailProvider.read().data?.attachment_list?.map(({ id }) => id);
  const isNew = ({ id, file_origin_name }: AttachmentFile) => file_origin_name === name && !before?.includes(id);
  const isThere = async () => {
    const { data: resume } = await ResumeApi.getResumeDetail();
    return Boolean(before && resume?.attachment_list?.some(isNew));
  };
  const upload = () => answeredOrDone(AttachmentApi.uploadAttachment(file, readIt), isThere);
  await changeResume(async () => ({ data: await upload() }));
}
