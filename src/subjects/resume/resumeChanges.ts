import type { ResumeBasics } from '../../records/account.ts';
import type { ResumeDetail } from '../../records/resume.ts';
import { userIndexProvider } from '../account/userIndex.ts';
import { ResumeApi } from './ResumeApi.ts';
import { resumeDetailProvider } from './resumeDetail.ts';

/**
 * Shows what was saved at once, and loads the resume behind it: the service also counts anew how complete it is, and a
 * load that was under way may still bring the old text.
 */
export function showInResume(change: (resume: ResumeDetail) => ResumeDetail): void {
  const { holder } = resumeDetailProvider;
  const { data } = holder.state;
  if (data) holder.setState(holder.state.with({ data: change(data) }));
  void holder.load();
}

// Small changes to the resume that need no editor. Each throws when it was not saved.

export async function saveMeeting(text: string): Promise<void> {
  const { data: meeting } = await ResumeApi.saveMeeting(text);
  showInResume((resume) => resume.with({ meeting }));
}

export async function saveSkills(text: string): Promise<void> {
  const { data: professional } = await ResumeApi.saveProfessional(text);
  showInResume((resume) => resume.with({ professional }));
}

export async function saveDescription(description: string): Promise<void> {
  await ResumeApi.saveDescription(description);
  showInResume((resume) => resume.with({ resume: resume.resume?.with({ description }) }));
}

/** Who may see the resume: a value of `resumeVisibilityOptions`. */
export async function saveVisibility(cat_status: number): Promise<void> {
  await ResumeApi.savePrivacy(cat_status);
  showInResume((resume) => resume.with({ resume: resume.resume?.with({ cat_status }) }));
  void userIndexProvider.holder.load();
}

export async function blockCompany(name: string): Promise<void> {
  const { data: company_black_list } = await ResumeApi.saveBlockedCompany(name);
  showInResume((resume) => resume.with({ company_black_list }));
}

export async function unblockCompany(id: number): Promise<void> {
  const { data: company_black_list } = await ResumeApi.deleteBlockedCompany(id);
  showInResume((resume) => resume.with({ company_black_list }));
}

async function saveBasics(changes: Partial<ResumeBasics>): Promise<void> {
  await ResumeApi.saveBase(changes);
  showInResume((resume) => resume.with({ resume: resume.resume?.with(changes) }));
  void userIndexProvider.holder.load();
}

/** The picture at this address becomes the person's, on the resume and wherever they are shown. */
export const saveAvatar = (avatar: string) => saveBasics({ avatar });
export const saveRealName = (real_name: string) => saveBasics({ real_name });
