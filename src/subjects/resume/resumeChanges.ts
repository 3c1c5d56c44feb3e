import { rememberSession } from '../../net/LoginUserNotifier.ts';
import {
  BlockedCompany,
  type ResumeBasics,
  type ResumeDetail,
  type TrainingCertificate,
} from '../../records/resume.ts';
import { userIndexProvider } from '../account/userIndex.ts';
import { deleteResumeEntry, resumeEntrySaver } from './entrySaver.ts';
import { ResumeApi } from './ResumeApi.ts';
import { resumeDetailProvider } from './resumeDetail.ts';

/**
 * The one way to change the candidate's resume. What the service answered stands at once, wherever the resume is shown;
 * what it counts anew, as how complete the resume is, is loaded behind it. Throws when nothing was changed.
 * An answer that brings nothing is undefined: for a record's `with` that is "as it was".
 */
export async function changeResume<D>(
  call: () => Promise<{ readonly data: D }>,
  /** Without it the service changes more than it answers with: all of it is loaded. */
  show: (resume: ResumeDetail, answered: NonNullable<D> | undefined) => ResumeDetail = (resume) => resume,
): Promise<void> {
  const isSameSession = rememberSession();
  const { data } = await call().catch((failure) => {
    // Refused because of what another phone has changed, or done although the answer got lost.
    if (isSameSession()) void resumeDetailProvider.holder.load();
    throw failure;
  });
  if (!isSameSession()) return;
  const resume = resumeDetailProvider.holder;
  // A load that is under way may still bring what was there before.
  if (resume.state.data) resume.publish(show(resume.state.data, data ?? undefined));
  void resume.load();
  void userIndexProvider.holder.load();
}

// Small changes that need no editor.

export const saveMeeting = (text: string) =>
  changeResume(
    () => ResumeApi.saveMeeting(text),
    (resume, meeting) => resume.with({ meeting }),
  );

export const saveSkills = (text: string) =>
  changeResume(
    () => ResumeApi.saveProfessional(text),
    (resume, professional) => resume.with({ professional }),
  );

const blockedIn = ({ company_black_list }: ResumeDetail) => company_black_list;
const saveBlocked = resumeEntrySaver(blockedIn, ({ company_name }: BlockedCompany) =>
  ResumeApi.saveBlockedCompany(company_name ?? ''),
);

export const blockCompany = (company_name: string) =>
  changeResume(
    () => saveBlocked(new BlockedCompany({ company_name })),
    (resume, company_black_list) => resume.with({ company_black_list }),
  );

export const unblockCompany = (id: number) =>
  changeResume(
    () => deleteResumeEntry(blockedIn, id, ResumeApi.deleteBlockedCompany),
    (resume, company_black_list) => resume.with({ company_black_list }),
  );

/** The base record has the status too. */
export const showTraining = (resume: ResumeDetail, training_cert: TrainingCertificate | undefined): ResumeDetail =>
  resume.with({
    training_cert,
    resume: resume.resume?.with({ training_status: training_cert?.status ?? undefined }),
  });

export const saveTrainingStatus = (status: number) =>
  changeResume(() => ResumeApi.saveTrainingStatus(status), showTraining);

const changeBasics = (changes: Partial<ResumeBasics>, call: () => Promise<{ data: unknown }>) =>
  changeResume(call, (resume) => resume.with({ resume: resume.resume?.with(changes) }));

export const saveDescription = (description: string) =>
  changeBasics({ description }, () => ResumeApi.saveDescription(description));

/** Who may see the resume: a value of `resumeVisibilityOptions`. */
export const saveVisibility = (cat_status: number) =>
  changeBasics({ cat_status }, () => ResumeApi.savePrivacy(cat_status));

/** The picture at this address becomes the person's, on the resume and wherever they are shown. */
export const saveAvatar = (avatar: string) => changeBasics({ avatar }, () => ResumeApi.saveBase({ avatar }));
export const saveRealName = (real_name: string) => changeBasics({ real_name }, () => ResumeApi.saveBase({ real_name }));
