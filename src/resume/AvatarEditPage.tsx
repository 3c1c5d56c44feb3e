import { saveAvatar } from '../net/resumeChanges.ts';
import { AvatarEditor } from '../ui/media/AvatarEditor.tsx';

export const AvatarEditPage = ({ avatarUrl }: { avatarUrl?: string | null }) => (
  <AvatarEditor avatarUrl={avatarUrl} onSave={saveAvatar} />
);
