/*
 * Shows the shared avatar editor with the current picture and saves through `saveAvatar`.
 */
import { AvatarEditor } from '../subjects/account/AvatarEditor.tsx';
import { saveAvatar } from '../subjects/resume/resumeChanges.ts';

export const AvatarEditPage = ({ avatarUrl }: { avatarUrl?: string | null }) => (
  <AvatarEditor avatarUrl={avatarUrl} onSave={saveAvatar} />
);
