import { errorText, toApiError } from '../net/index.ts';
import { pushLocation } from '../pages/index.ts';
import type { ResumeDetail } from '../records/resume.ts';
import { valueCell } from '../state/index.ts';
import { saveDescription, saveMeeting, saveSkills } from '../subjects/resume/resumeChanges.ts';
import { resumeDetailProvider } from '../subjects/resume/resumeDetail.ts';
import { showCenterToast } from '../ui/toast.tsx';

interface TextSection {
  title: string;
  maxLength: number;
  aiContentType?: string;
  stored: (resume: ResumeDetail | null) => string | null | undefined;
  save: (text: string) => Promise<void>;
  mayBeEmptied?: boolean;
}

const meeting: TextSection = {
  title: '参加会议',
  maxLength: 1000,
  stored: (resume) => resume?.meeting?.content,
  save: saveMeeting,
};

const skills: TextSection = {
  title: '专业技能',
  maxLength: 3000,
  aiContentType: 'professional',
  stored: (resume) => resume?.professional?.content,
  save: saveSkills,
};

const advantage: TextSection = {
  title: '个人优势',
  maxLength: 3000,
  aiContentType: 'personal_advantage',
  stored: (resume) => resume?.resume?.description,
  save: saveDescription,
  mayBeEmptied: true,
};

/** What could not be saved, by the section's title: the next visit goes on from there. */
const unsavedTexts = valueCell<Readonly<Record<string, string>>>({});

function keep(title: string, text: string | undefined): void {
  const { [title]: _, ...others } = unsavedTexts.read();
  unsavedTexts.holder.setState(text === undefined ? others : { ...others, [title]: text });
}

async function edit({ title, maxLength, aiContentType, stored, save, mayBeEmptied }: TextSection): Promise<void> {
  const written = stored(resumeDetailProvider.read().data) ?? '';
  const text = await pushLocation<string>('/common/textarea', {
    title,
    content: unsavedTexts.read()[title] ?? written,
    maxLength,
    ...(aiContentType && { aiPolish: true, aiContentType }),
  });
  if (text === null) return;
  keep(title, undefined);
  if (text === written || (!text && !mayBeEmptied)) return;
  try {
    await save(text);
  } catch (failure) {
    keep(title, text);
    showCenterToast(errorText(toApiError(failure)));
  }
}

export const editMeetingText = () => edit(meeting);
export const editSkillsText = () => edit(skills);
export const editAdvantageText = () => edit(advantage);
