/*
 * These pages ask for the latest employer, the school and the major while a first resume is being
 * made. Each gives SuggestQuestion a pattern, the stored answer and two providers, one for the
 * typed text and one for the suggestions. When a name comes back, the page starts its save on the
 * wizard and returns the move to the next location, without waiting for the save.
 */
import { pushLocation, useHolder, useWatch } from '../../pages/index.ts';
import { majorNamePattern, nameTextPattern } from '../../records/patterns.ts';
import {
  schoolInputTextProvider,
  schoolSuggestProvider,
  suggestInputTextProvider,
  suggestListProvider,
} from '../../subjects/writing/suggestions.ts';
import { resumeWizardProvider } from '../ResumeWizardController.ts';
import { sendAnswer } from '../sendAnswer.ts';
import { SuggestQuestion } from './SuggestQuestion.tsx';

/** From here on a major is asked for. */
const COLLEGE = 3;

export function RegisterJobCompanyPage() {
  const wizard = useHolder(resumeWizardProvider);
  const stored = useWatch(resumeWizardProvider, (state) => state.latestWorkExperience?.company_name);
  return (
    <SuggestQuestion
      section="工作经历"
      question="你最近就职的单位是"
      note="将自动屏蔽该单位，此单位下的招聘者无法看见你的信息，后续你也可以修改添加"
      hint="搜索单位，也可手动输入"
      pattern={nameTextPattern}
      remark="输入2个以上汉字或4个以上英文字母"
      stored={stored}
      typedText={suggestInputTextProvider('company')}
      suggestions={suggestListProvider('company')}
      onAnswer={(name) => {
        // Not awaited, so the next question opens at once. A refusal shows up later as a toast,
        // and a NotSentError stays silent.
        sendAnswer(wizard.saveCompanyName(name));
        return pushLocation('/register/job_time');
      }}
    />
  );
}

export function RegisterSchoolPage() {
  const wizard = useHolder(resumeWizardProvider);
  const latest = useWatch(resumeWizardProvider, (state) => state.latestEducation);
  return (
    <SuggestQuestion
      section="教育经历"
      question="你毕业于"
      hint="输入毕业学校"
      pattern={nameTextPattern}
      remark="学校名为2个以上汉字或4个以上英文字母"
      stored={latest?.school}
      suggestsForStored
      typedText={schoolInputTextProvider}
      suggestions={schoolSuggestProvider}
      onAnswer={(name) => {
        sendAnswer(wizard.saveSchool(name));
        // The degree decides whether a major is asked for, and a missing one counts as 0. With
        // education 2 the test 2 < 3 holds and the major is skipped; with 3 it fails and the major
        // page opens.
        return pushLocation((latest?.education ?? 0) < COLLEGE ? '/register/education_time' : '/register/profess');
      }}
    />
  );
}

export function RegisterMajorPage() {
  const wizard = useHolder(resumeWizardProvider);
  const stored = useWatch(resumeWizardProvider, (state) => state.latestEducation?.profess);
  return (
    <SuggestQuestion
      section="教育经历"
      question="你的专业是"
      hint="输入专业名称"
      pattern={majorNamePattern}
      remark="专业名为2个以上汉字或3个以上字母"
      stored={stored}
      suggestsForStored
      typedText={suggestInputTextProvider('profess')}
      suggestions={suggestListProvider('profess')}
      onAnswer={(name) => {
        // Both ways out of the school page meet again at this location.
        sendAnswer(wizard.saveMajor(name));
        return pushLocation('/register/education_time');
      }}
    />
  );
}
