/*
 * Collects the name, sex, birth month, identity and e-mail address that begin a resume. Entries go
 * straight into the editor behind basicInfoProvider, and the page draws itself from there, filling
 * in the account's address where none is entered. The button starts the creation through the
 * wizard and moves on to the second step without waiting for it.
 */
import { useRef, useState } from 'preact/hooks';
import { pushLocation, useHolder, useWatch } from '../../pages/index.ts';
import { monthFromNow, pickMonth } from '../../pickers/monthPickers.ts';
import { emailPattern, nameTextPattern } from '../../records/patterns.ts';
import { userIndexProvider } from '../../subjects/account/userIndex.ts';
import { resumeDetailProvider } from '../../subjects/resume/resumeDetail.ts';
import { JobSeekerIdentitySelector, SexSelector } from '../../ui/choiceChips.tsx';
import { PrimaryButtonBar } from '../../ui/PrimaryButtonBar.tsx';
import { showTitledBottomSheet } from '../../ui/sheet.tsx';
import { TextField } from '../../ui/TextField.tsx';
import { showCenterToast, showLoading } from '../../ui/toast.tsx';
import { basicInfoProvider, FRESH_GRADUATE } from '../answers.ts';
import { resumeWizardProvider } from '../ResumeWizardController.ts';
import { sendAnswer } from '../sendAnswer.ts';
import { StepCard, StepField, StepHeading, StepPage, StepRow } from './StepPage.tsx';
import { WelcomePicture } from './stepPictures.tsx';

/**
 * Serves as the hint of the empty field and as its error. The error needs some text that fails the
 * pattern, so an untouched field is not marked.
 */
const NAME_RULE = '2~12个汉字或4-24个字母';

export function RegisterDocOnePage() {
  const { change } = useHolder(basicInfoProvider);
  const wizard = useHolder(resumeWizardProvider);
  const entered = useWatch(basicInfoProvider);
  // The choices are made anew when the resume says something else, and not at each tap.
  const stored = useWatch(resumeDetailProvider, ({ data }) => data?.resume);
  const account = useWatch(userIndexProvider, ({ data }) => data?.user?.email);
  // An entered address wins, and an empty one falls back to that of the account. The editor is not
  // changed by this, so whatever checks or sends the answers has to use `info` and not `entered`.
  const info = entered.email ? entered : entered.with({ email: account ?? '' });
  const { real_name, sex, birth, identity_type, graduation_time, work_time, email } = info;
  // Keeps half-typed text between two openings of the sheet. A ref will do, since nothing on the
  // page shows it. Null means nothing was typed yet; an emptied field is kept as '' and `??` does
  // not replace it with the address.
  const typedEmail = useRef<string | null>(null);

  const writeEmail = async () => {
    const written = await showTitledBottomSheet<string>(
      (close) => (
        <EmailSheet
          initial={typedEmail.current ?? email}
          onType={(text) => {
            typedEmail.current = text;
          }}
          onDone={close}
        />
      ),
      '请输入邮箱',
    );
    // A sheet that is closed without confirming gives no text, and the address stays as it was.
    if (written) change({ email: written });
  };
  // The wizard gets `info`, so the account's address is sent even if the person never opened the
  // sheet. A refusal arrives as a toast, by then over the next step.
  const next = () => {
    showLoading();
    sendAnswer(wizard.createResume(info));
    void pushLocation('/reg/two');
  };

  // The identity decides which month is asked for: 0 shows neither row, 1 the graduation, and
  // anything above 1 the first work. The two selectors take only an initial value, so their keys
  // are the stored values: when the stored sex goes from undefined to 1, the selector is mounted
  // again and starts from the new value, while a tap leaves the key alone.
  return (
    <StepPage
      title="创建简历1/4"
      bottom={<PrimaryButtonBar caption="下一步 " onClick={info.isComplete ? next : null} />}
    >
      <StepCard>
        <StepHeading title="Hi，欢迎来到岚岫通" note="快速创建简历，帮您升职加薪" picture={<WelcomePicture />} />
        <StepField label="真实姓名">
          <TextField
            label="真实姓名"
            hint={NAME_RULE}
            error={real_name && !nameTextPattern.test(real_name) ? NAME_RULE : null}
            look="bare"
            value={real_name}
            onChange={(text) => change({ real_name: text })}
            class="grow text-right [&_input]:text-right"
          />
        </StepField>
        <StepField label="性别">
          <SexSelector key={stored?.sex} initialValue={sex} onChanged={(value) => change({ sex: value })} />
        </StepField>
        <StepRow
          label="出生年月"
          value={birth}
          placeholder="请选择出生年月"
          onClick={() => pickMonth(birth, (month) => change({ birth: month }), monthFromNow(-16))}
        />
        <StepField label="求职身份">
          <JobSeekerIdentitySelector
            key={stored?.identity_type}
            initialValue={identity_type}
            onChanged={(value) => change({ identity_type: value })}
          />
        </StepField>
        {identity_type === FRESH_GRADUATE && (
          <StepRow
            label="毕业时间"
            value={graduation_time}
            placeholder="请选择毕业时间"
            onClick={() => pickMonth(graduation_time, (month) => change({ graduation_time: month }), monthFromNow(5))}
          />
        )}
        {identity_type > FRESH_GRADUATE && (
          <StepRow
            label="首次工作时间"
            value={work_time}
            placeholder="请选择工作时间"
            onClick={() => pickMonth(work_time, (month) => change({ work_time: month }))}
          />
        )}
        <StepRow label="邮箱" value={email} placeholder="请填写邮箱" onClick={writeEmail} />
      </StepCard>
    </StepPage>
  );
}

interface EmailSheetProps {
  initial: string;
  /** The sheet may be closed half-way. */
  onType: (text: string) => void;
  /**
   * Called only with an address that matches the pattern; it closes the sheet with that as its
   * result.
   */
  onDone: (email: string) => void;
}

function EmailSheet({ initial, onType, onDone }: EmailSheetProps) {
  // `initial` counts only when the sheet opens; after that the text is the sheet's own.
  const [text, setText] = useState(initial);
  // Runs for the button and for the enter key alike. Empty text and a malformed address each get
  // their own toast and leave the sheet open with the text in it.
  const confirm = () => {
    if (!text) showCenterToast('请输入邮箱');
    else if (emailPattern.test(text)) onDone(text);
    else showCenterToast('邮箱格式不正确');
  };
  return (
    <>
      <TextField
        label="邮箱"
        hint="请输入"
        class="px-15 pt-10 pb-20"
        inputMode="email"
        autoComplete="email"
        maxLength={50}
        value={text}
        onChange={(next) => {
          setText(next);
          // Reported at each change and not on closing, because a sheet that is dismissed does not
          // get to `confirm`.
          onType(next);
        }}
        onEnter={confirm}
        focusOnOpen
      />
      <PrimaryButtonBar caption="确定" onClick={confirm} />
    </>
  );
}
