import type { ComponentChildren } from 'preact';
import type { ResumeDetail } from '../records/resume.ts';

/** A step ends when its change has been saved. */
export interface StepProps {
  /** As it was when the application began. */
  resume: ResumeDetail | null;
  save: (change: () => Promise<void>) => Promise<void>;
}

export const StepTitle = ({ children, note }: { children: ComponentChildren; note?: string }) => (
  <h3 class="text-16 font-semibold leading-[1.4]">
    {children}
    {note && <span class="text-13 font-normal text-secondary">{note}</span>}
  </h3>
);
