import { int, record, text } from '../../records/index.ts';
import type { ResumeDetail } from '../../records/resume.ts';
import { pageHolder } from '../../state/index.ts';
import { ResumeApi } from '../../subjects/resume/ResumeApi.ts';
import { SectionEditor } from '../../subjects/resume/SectionEditor.ts';

class IdentityEditorState extends record('IdentityEditorState', {
  /** 1 studies or has just graduated, 2 works. */
  identity: int,
  graduationTime: text,
  workTime: text,
}) {
  /** The identity that this one can be changed for. */
  get target(): 1 | 2 {
    return this.identity === 1 ? 2 : 1;
  }
}

/** Whether somebody looks for work as a student or as a professional. */
class IdentityEditorController extends SectionEditor<IdentityEditorState> {
  stored({ resume }: ResumeDetail) {
    return {
      identity: resume?.identity_type ?? null,
      graduationTime: resume?.graduation_time ?? null,
      workTime: resume?.work_time ?? null,
    };
  }

  setWorkTime = (workTime: string) => this.change({ workTime });
  setGraduationTime = (graduationTime: string) => this.change({ graduationTime });

  switchIdentity = (): Promise<void> => {
    const { target, graduationTime, workTime } = this.state;
    const identity = { identity_type: target, graduation_time: graduationTime ?? '', work_time: workTime ?? '' };
    return this.send(
      () => ResumeApi.saveIdentity(identity),
      (resume, basics = resume.resume?.with({ identity_type: target })) => resume.with({ resume: basics }),
    );
  };
}

export const identityEditorProvider = pageHolder(
  (ref) => new IdentityEditorController(ref, new IdentityEditorState()),
  (editor) => editor.load(),
);
