/*
 * Asks for name, sex and month of birth on one form and leads on to /register/two. Stored basics
 * fill the fields, and what the person changes is kept apart in local state and laid over them.
 * The button stays disabled until the name matches its pattern and both other answers are there.
 * The save is handed to sendAnswer and the next page opens without waiting for it.
 */
import { useState } from 'preact/hooks';
import { pushLocation, useHolder, useWatch } from '../../pages/index.ts';
import { DatePickerField } from '../../pickers/DatePickerField.tsx';
import { dateOfMonthText } from '../../pickers/formatDate.ts';
import { monthFromNow, monthTextOf } from '../../pickers/monthPickers.ts';
import { nameTextPattern } from '../../records/patterns.ts';
import { OptionChipSelector } from '../../ui/choiceChips.tsx';
import { Icon } from '../../ui/Icon.tsx';
import { Page } from '../../ui/Page.tsx';
import { TextField } from '../../ui/TextField.tsx';
import { resumeWizardProvider } from '../ResumeWizardController.ts';
import { sendAnswer } from '../sendAnswer.ts';
import { QuestionLabel, QuestionPage } from './QuestionPage.tsx';

const sexes = [
  { value: 1, label: '男' },
  { value: 2, label: '女' },
];
const EARLIEST = new Date(1900, 0, 1);

export function RegisterDoctorOnePage() {
  const wizard = useHolder(resumeWizardProvider);
  const basics = useWatch(resumeWizardProvider, (state) => state.basics);
  // Holds just the fields that were touched; a missing one falls through to the stored value. An
  // emptied name stays '' because ?? passes over null and undefined but not '', so the stored name
  // does not jump back while somebody deletes.
  const [typed, setTyped] = useState<{ name?: string; sex?: number | null; birth?: string }>({});
  const name = typed.name ?? basics?.real_name ?? '';
  // 0 stands for no choice: it is falsy, so it keeps next disabled, and the chips receive null for
  // it.
  const sex = typed.sex ?? basics?.sex ?? 0;
  const birth = typed.birth ?? basics?.birth ?? '';
  const isName = nameTextPattern.test(name);

  // Sends all three values, also those that were not touched, as they are shown.
  const next = () => {
    sendAnswer(wizard.saveBasics({ real_name: name, sex, birth }));
    return pushLocation('/register/two');
  };
  return (
    <Page>
      <QuestionPage entrance="form" onNext={isName && sex && birth ? next : null}>
        <Icon name="edit" size={36} class="text-link" />
        <h1 class="mt-12 text-20 font-bold leading-[1.3]">3分钟创建在线简历</h1>
        <p class="mt-10 text-13 leading-[1.5] text-tertiary">
          在线简历将会向单位展示，我们会妥善保护您的个人隐私，后续您也可以在设置中将简历隐藏~
        </p>
        <QuestionLabel>你的姓名</QuestionLabel>
        <TextField
          label="你的姓名"
          hint="请输入2-12个汉字或4-24个字母"
          value={name}
          onChange={(text) => setTyped({ ...typed, name: text })}
          error={typed.name !== undefined && !isName ? '输入2个以上汉字或4个以上英文字母' : null}
        />
        <QuestionLabel>性别</QuestionLabel>
        <OptionChipSelector
          key={basics?.sex}
          hint="请选择性别"
          size="large"
          options={sexes}
          initialValue={sex || null}
          onChanged={(value) => setTyped({ ...typed, sex: value })}
        />
        <QuestionLabel>出生年月</QuestionLabel>
        <DatePickerField
          direction="future"
          minDate={EARLIEST}
          maxDate={monthFromNow(-16)}
          selectedDate={dateOfMonthText(birth)}
          onChanged={(date) => setTyped({ ...typed, birth: monthTextOf(date) })}
        />
      </QuestionPage>
    </Page>
  );
}
