/*
 * Holds and sends the personal details a resume begins with. What is shown combines the stored
 * resume, the e-mail address of the account and what was entered here. The provider sets these up
 * for each editor in turn: load, followAccount, then keepDraft.
 */
import { int, record, text } from '../../records/index.ts';
import { emailPattern, nameTextPattern } from '../../records/patterns.ts';
import type { ResumeBasics, ResumeDetail } from '../../records/resume.ts';
import { pageHolder } from '../../state/index.ts';
import { userIndexProvider } from '../../subjects/account/userIndex.ts';
import { ResumeApi } from '../../subjects/resume/ResumeApi.ts';
import { SectionEditor } from '../../subjects/resume/SectionEditor.ts';
import { keepDraft } from '../keepDraft.ts';

export const FRESH_GRADUATE = 1;

export class BasicInfo extends record('BasicInfo', {
  real_name: text.or(''),
  sex: int.or(0),
  birth: text.or(''),
  identity_type: int.or(0),
  graduation_time: text.or(''),
  work_time: text.or(''),
  email: text.or(''),
  job_search_status: int.or(0),
}) {
  /**
   * Which month is needed depends on the identity. With identity_type 1 a graduation_time is
   * enough and an empty work_time does no harm; with any other chosen identity it is the reverse.
   * A 0 for sex or identity means not chosen yet.
   */
  get isComplete(): boolean {
    const month = this.identity_type === FRESH_GRADUATE ? this.graduation_time : this.work_time;
    return (
      nameTextPattern.test(this.real_name) &&
      this.sex !== 0 &&
      this.birth !== '' &&
      this.identity_type !== 0 &&
      month !== '' &&
      emailPattern.test(this.email)
    );
  }
}

/** Who the new candidate is. */
class BasicInfoEditor extends SectionEditor<BasicInfo> {
  /**
   * The address is taken out so that the resume's fields cannot bring an empty one along;
   * followAccount supplies it instead.
   */
  stored({ resume }: ResumeDetail) {
    const { email: _, ...fields } = BasicInfo.fromJson(resume ?? {});
    return fields;
  }

  /** The resume has no e-mail address of its own; most people use that of their account. */
  followAccount(): void {
    const take = (email: string | null | undefined) => this.follow({ email: email ?? undefined });
    this.ref.listen(userIndexProvider, take, ({ data }) => data?.user?.email);
    // The listener above is for later changes; an address that is already loaded is taken here.
    take(this.ref.read(userIndexProvider).data?.user?.email);
  }

  /** Begins the resume with all that is asked for at first. */
  create = (): Promise<void> => {
    // The entered values are spread last and win over the same fields of the state. The search
    // status goes along only if it is among them.
    const { job_search_status: _, ...fields } = this.state;
    return this.store(() => ResumeApi.createResume({ ...fields, ...this.entered }));
  };

  /**
   * Sends just what was entered, unlike `create`, which sends the other fields of the state too.
   */
  save = (): Promise<void> => this.store(() => ResumeApi.saveBase(this.entered));

  /**
   * The basics in the answer replace the `resume` part of the whole detail; its other sections
   * stay as they were.
   */
  private store = (call: () => Promise<{ data: ResumeBasics | null }>) =>
    this.send(call, (resume, basics) => resume.with({ resume: basics }));
}

export const basicInfoProvider = pageHolder(
  (ref) => new BasicInfoEditor(ref, new BasicInfo()),
  (editor) => {
    editor.load();
    editor.followAccount();
    keepDraft('basics', editor, BasicInfo);
  },
);
