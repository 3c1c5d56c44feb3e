import { api, ResumeApi } from '../net/index.ts';
import type { AttachmentFile } from '../records/account.ts';
import { anything, int, record, text } from '../records/index.ts';
import type { ResumeDetail } from '../records/resume.ts';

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

const COLLEGE_LEVELS = [3, 4];
/** A master's or doctor's degree that took this many years includes the first degree. */
const YEARS_WITH_FIRST_DEGREE = 7;
const SHORTEST_DESCRIPTION = 20;

function yearsBetween(start: string | null, end: string | null): number {
  const years = Number.parseInt(end ?? '', 10) - Number.parseInt(start ?? '', 10);
  return Number.isNaN(years) ? 0 : years;
}

function lacksFirstDegree({ education_list: schools }: ResumeDetail): boolean {
  if (!schools || schools.some(({ education }) => COLLEGE_LEVELS.includes(education ?? 0))) return false;
  return [5, 6].some((level) => {
    const school = schools.findLast(({ education }) => education === level);
    return school !== undefined && yearsBetween(school.start_time, school.end_time) < YEARS_WITH_FIRST_DEGREE;
  });
}

export const ApplyFlow = {
  /** Whether the resume leaves out what employers ask for first. */
  needsApplyTips(resume: ResumeDetail | null): boolean {
    const basics = resume?.resume;
    const lacksTraining = basics?.training_status === 0 && !resume?.training_cert;
    const isBrief = (basics?.description ?? '').length < SHORTEST_DESCRIPTION;
    return isBrief || lacksTraining || (resume !== null && lacksFirstDegree(resume));
  },

  /** True when the application was sent, false when the candidate left one of the questions. */
  async start(jobId: number, questions: ApplyQuestions): Promise<boolean> {
    const { data: resume } = await ResumeApi.getResumeDetail();
    if (ApplyFlow.needsApplyTips(resume) && !(await questions.fillGaps(resume))) return false;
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
