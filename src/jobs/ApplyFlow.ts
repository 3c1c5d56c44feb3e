import { api } from '../net/index.ts';
import type { AttachmentFile } from '../records/account.ts';
import { anything, int, record, text } from '../records/index.ts';
import type { ResumeDetail } from '../records/resume.ts';
import { ResumeApi } from '../subjects/resume/ResumeApi.ts';
import { needsApplyTips } from './resumeGaps.ts';

class CastingResponse extends record('CastingResponse', { status: int, data: anything, msg: text }) {}

export const CastingApi = {
  /** `attachment_id` 0 sends the online resume with whatever attachment there is. */
  apply: (job_id: number, attachment_id: number | null) =>
    api.post('/v3/castings', { job_id, attachment_id }, CastingResponse),
};

/** What the candidate may be asked before a resume goes out; nothing or false when the question was closed. */
export interface ApplyQuestions {
  fillGaps(resume: ResumeDetail | null): Promise<boolean | undefined>;
  chooseAttachment(resume: ResumeDetail): Promise<AttachmentFile | null | undefined>;
}

export const ApplyFlow = {
  needsApplyTips,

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
