import { ResumeViewPage } from '../../employer/pages.ts';
import { pushPage } from '../../pages/index.ts';

/** Whoever has no resume has nothing to open. */
export const openResume = (resumeId: number | null): void => {
  if (resumeId) void pushPage(<ResumeViewPage resumeId={resumeId} />);
};
