import { layer, page } from '../pages/index.ts';

export const AttachmentResumeListPage = page(
  async () => (await import('./AttachmentResumeListPage.tsx')).AttachmentResumeListPage,
);
export const AttachmentRenamePage = page(async () => (await import('./AttachmentRenamePage.tsx')).AttachmentRenamePage);
export const SendAttachmentByEmailPage = page(
  async () => (await import('./SendAttachmentByEmailPage.tsx')).SendAttachmentByEmailPage,
);
export const AttachmentUploadPage = page(async () => (await import('./AttachmentUploadPage.tsx')).AttachmentUploadPage);
export const ResumeFillPage = page(async () => (await import('./ResumeFillPage.tsx')).ResumeFillPage);

/** Also for notices that ask for a resume; true when WeChat has opened. */
export const openResumeUploadMiniProgram = async (): Promise<boolean> =>
  (await import('./openResumeUploadMiniProgram.ts')).openResumeUploadMiniProgram();

/** Which resume file goes into a chat; null when the candidate changed their mind. */
export const chooseChatAttachment = layer(
  async () => (await import('./ChatAttachmentPickerSheet.tsx')).chooseChatAttachment,
);
