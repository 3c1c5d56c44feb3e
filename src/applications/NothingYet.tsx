import type { ComponentChildren } from 'preact';
import { EmptyPicture } from '../ui/placeholderPictures.tsx';

interface Props {
  title: string;
  note: string;
  /** What can be done about it. */
  children?: ComponentChildren;
}

/** Stands among other things, where a list has no entries yet. */
export const NothingYet = ({ title, note, children }: Props) => (
  <div class="pt-20 flex flex-col items-center text-center">
    <EmptyPicture />
    <p class="mt-16 text-15">{title}</p>
    <p class="mt-6 text-13 text-tertiary">{note}</p>
    {children}
  </div>
);
