import { plainPage } from '../ui/PlainPage.tsx';

export const AttachmentResumeListPage = plainPage('AttachmentResumeListPage');
export const AttachmentRenamePage = plainPage<{ name: string; attachmentId: number }>('AttachmentRenamePage');
export const AttachmentUploadPage = plainPage('AttachmentUploadPage');
export const ResumeFillPage = plainPage<{ attachmentId: number }>('ResumeFillPage');

/** Also for notices that ask for a resume; true when WeChat has opened. */
export const openResumeUploadMiniProgram = async (): Promise<boolean> =>
  (await import('./openResumeUploadMiniProgram.ts')).openResumeUploadMiniProgram();
