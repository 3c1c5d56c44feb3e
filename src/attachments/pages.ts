import { plainPage } from '../ui/PlainPage.tsx';

export const AttachmentResumeListPage = plainPage('AttachmentResumeListPage');
export const AttachmentRenamePage = plainPage<{ name: string; attachmentId: number }>('AttachmentRenamePage');
export const AttachmentUploadPage = plainPage('AttachmentUploadPage');
export const ResumeFillPage = plainPage<{ attachmentId: number }>('ResumeFillPage');
export const PcUploadPage = plainPage('PcUploadPage');
