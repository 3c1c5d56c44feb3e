import { int, record, text } from '../../records/index.ts';
import { emailPattern, nameTextPattern } from '../../records/patterns.ts';
import type { ResumeDetail } from '../../records/resume.ts';
import { keptHolder } from '../../state/index.ts';
import { userIndexProvider } from '../../subjects/account/userIndex.ts';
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
}) {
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

  /** What the resume is created with. */
  get fields() {
    const { real_name, sex, birth, identity_type, graduation_time, work_time, email } = this;
    return { real_name, sex, birth, identity_type, graduation_time, work_time, email };
  }
}

/** Who the new candidate is. */
class BasicInfoEditor extends SectionEditor<BasicInfo> {
  protected stored({ resume }: ResumeDetail) {
    return {
      real_name: resume?.real_name ?? '',
      sex: resume?.sex ?? 0,
      birth: resume?.birth ?? '',
      identity_type: resume?.identity_type ?? 0,
      graduation_time: resume?.graduation_time ?? '',
      work_time: resume?.work_time ?? '',
    };
  }

  /** The resume has no e-mail address of its own; most people use that of their account. */
  followAccount(): void {
    const take = (email: string | null | undefined) => this.follow({ email: email ?? undefined });
    this.ref.listen(userIndexProvider, take, ({ data }) => data?.user?.email);
    take(this.ref.read(userIndexProvider).data?.user?.email);
  }
}

export const basicInfoProvider = keptHolder(
  (ref) => new BasicInfoEditor(ref, new BasicInfo()),
  (editor) => {
    editor.load();
    keepDraft('basics', editor, BasicInfo);
    editor.followAccount();
  },
);
