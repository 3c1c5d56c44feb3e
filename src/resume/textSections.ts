/*
 * Opens the text editor for single parts of the resume, each with its own title, length limit and
 * save function. The editors share `stored`, which supplies the text to begin with.
 */
import { saveDescription, saveMeeting, saveRealName, saveSkills } from '../subjects/resume/resumeChanges.ts';
import { resumeDetailProvider } from '../subjects/resume/resumeDetail.ts';
import { editText } from '../subjects/writing/askText.tsx';

/**
 * Read anew at each call, so an editor starts from what is held at that moment; a part that isn't
 * there gives `undefined` as its text.
 */
const stored = () => resumeDetailProvider.read().data;

export const editMeetingText = () =>
  editText({
    title: '参加会议',
    text: stored()?.meeting?.content,
    maxLength: 1000,
    save: saveMeeting,
  });

export const editSkillsText = () =>
  editText({
    title: '专业技能',
    text: stored()?.professional?.content,
    maxLength: 3000,
    aiContentType: 'professional',
    save: saveSkills,
  });

/**
 * Of these editors, only this one passes `mayBeEmptied`.
 */
export const editAdvantageText = () =>
  editText({
    title: '个人优势',
    text: stored()?.resume?.description,
    maxLength: 3000,
    aiContentType: 'personal_advantage',
    mayBeEmptied: true,
    save: saveDescription,
  });

/** The name doesn't wait for the other fields: it is what others call this person. */
export const editRealName = () =>
  editText({ title: '姓名', text: stored()?.resume?.real_name, maxLength: 20, save: saveRealName });
