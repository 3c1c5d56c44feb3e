import { plainPage } from '../ui/PlainPage.tsx';

export const AttachmentResumeListPage = plainPage('AttachmentResumeListPage');
export const AttachmentRenamePage = plainPage<{ name: string; attachmentId: number }>('AttachmentRenamePage');
export const AttachmentUploadPage = plainPage('AttachmentUploadPage');
export const ResumeFillPage = plainPage<{ attachmentId: number }>('ResumeFillPage');

/** Also for notices that ask for a resume; true when WeChat has opened. */
export const openResumeUploadMiniProgram = async (): Promise<boolean> =>
  (await import('./openResumeUploadMiniProgram.ts')).openResumeUploadMiniProgram();

/** Which resume file goes into a chat; null when the candidate changed their mind. */
export const chooseChatAttachment = async (): Promise<number | null> =>
  (await import('./ChatAttachmentPickerSheet.tsx')).chooseChatAttachment();
