import {
  BlockedCompany,
  type ResumeBasics,
  type ResumeDetail,
  ResumeMeeting,
  ResumeSkills,
  TrainingCertificate,
} from '../../records/resume.ts';
import { userIndexProvider } from '../account/userIndex.ts';
import { ResumeApi } from './ResumeApi.ts';
import { resumeDetailProvider } from './resumeDetail.ts';

/**
 * The one way to change the candidate's resume; `made` says what the change makes of it. What the service answered stands
 * at once, wherever the resume is shown. Throws when nothing was changed.
 * An answer that brings nothing is undefined: for a record's `with` that is "as it was".
 */
export async function changeResume<D>(
  call: () => Promise<{ readonly data: D }>,
  /** Without it the service changes more than it answers with: all of it is loaded. */
  made: (resume: ResumeDetail, answered: NonNullable<D> | undefined) => ResumeDetail | undefined = (resume) => resume,
): Promise<void> {
  await resumeDetailProvider.holder.changeResume(call, made);
  // What the service counts anew, as how complete the resume is.
  void resumeDetailProvider.holder.load();
  void userIndexProvider.holder.load();
}

/** The sections that hold this. */
export type SectionOf<T> = {
  [K in keyof ResumeDetail]: ResumeDetail[K] extends T | null ? K : never;
}[keyof ResumeDetail];

/** Deletes one entry of this list of the resume. One that is gone already is what was asked for. */
export async function deleteEntry<E extends { readonly id: number | null }>(
  section: SectionOf<readonly E[]>,
  id: number,
  remove: (id: number) => Promise<{ readonly data: readonly E[] | null }>,
): Promise<void> {
  const entries = (resume: ResumeDetail) => resume[section] as readonly E[] | null;
  const { data } = resumeDetailProvider.read();
  if (data && !entries(data)?.some((one) => one.id === id)) return;
  await changeResume(
    () => remove(id),
    (resume, answered) => resume.with({ [section]: answered ?? entries(resume)?.filter((one) => one.id !== id) }),
  );
}

// Small changes that need no editor.

export const saveMeeting = (content: string) =>
  changeResume(
    () => ResumeApi.saveMeeting(content),
    (resume, meeting = (resume.meeting ?? new ResumeMeeting()).with({ content })) => resume.with({ meeting }),
  );

export const saveSkills = (content: string) =>
  changeResume(
    () => ResumeApi.saveProfessional(content),
    (resume, professional = (resume.professional ?? new ResumeSkills()).with({ content })) =>
      resume.with({ professional }),
  );

export const blockCompany = (company_name: string) =>
  changeResume(
    () => ResumeApi.saveBlockedCompany(company_name),
    (resume, answered) => {
      const blocked = resume.company_black_list ?? [];
      const isThere = blocked.some((one) => one.company_name === company_name);
      const company_black_list = isThere ? blocked : [...blocked, new BlockedCompany({ company_name })];
      return resume.with({ company_black_list: answered ?? company_black_list });
    },
  );

export const unblockCompany = (id: number) => deleteEntry('company_black_list', id, ResumeApi.deleteBlockedCompany);

const changeBasics = (changes: Partial<ResumeBasics>, call: () => Promise<{ data: unknown }>) =>
  changeResume(call, (resume) => resume.with({ resume: resume.resume?.with(changes) }));

/** Changes these fields and no other. */
export const saveBasics = (changes: Partial<ResumeBasics>) => changeBasics(changes, () => ResumeApi.saveBase(changes));

export const saveDescription = (description: string) =>
  changeBasics({ description }, () => ResumeApi.saveDescription(description));

/** Who may see the resume: a value of `resumeVisibilityOptions`. */
export const saveVisibility = (cat_status: number) =>
  changeBasics({ cat_status }, () => ResumeApi.savePrivacy(cat_status));

/** The picture at this address becomes the person's, on the resume and wherever they are shown. */
export const saveAvatar = (avatar: string) => saveBasics({ avatar });
export const saveRealName = (real_name: string) => saveBasics({ real_name });

/** The base record has the status too. */
export const showTraining = (resume: ResumeDetail, training_cert: TrainingCertificate | undefined): ResumeDetail =>
  resume.with({
    training_cert,
    resume: resume.resume?.with({ training_status: training_cert?.status ?? undefined }),
  });

export const saveTrainingStatus = (status: number) =>
  changeResume(
    () => ResumeApi.saveTrainingStatus(status),
    (resume, certificate = (resume.training_cert ?? new TrainingCertificate()).with({ status })) =>
      showTraining(resume, certificate),
  );
