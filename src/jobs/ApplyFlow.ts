import type { AttachmentFile, ResumeDetail } from '../records/resume.ts';
import { CastingApi } from '../subjects/applications/CastingApi.ts';
import { ResumeApi } from '../subjects/resume/ResumeApi.ts';
import { needsApplyTips } from './resumeGaps.ts';

/** What the candidate may be asked before a resume goes out; nothing or false when the question was closed. */
export interface ApplyQuestions {
  fillGaps(resume: ResumeDetail | null): Promise<boolean | undefined>;
  chooseAttachment(resume: ResumeDetail): Promise<AttachmentFile | null | undefined>;
}

export const ApplyFlow = {
  /** True when the application was sent, false when the candidate left one of the questions. */
  async start(jobId: number, questions: ApplyQuestions): Promise<boolean> {
    const { data: resume } = await ResumeApi.getResumeDetail();
    if (needsApplyTips(resume) && !(await questions.fillGaps(resume))) return false;
    let attachmentId: number | null = 0;
    if (resume?.attachment_list && resume.attachment_list.length > 1) {
      const chosen = await questions.chooseAttachment(resume);
      if (!chosen) return false;
      attachmentId = chosen.id;
    }
    await CastingApi.apply(jobId, attachmentId);
    return true;
  },
};
