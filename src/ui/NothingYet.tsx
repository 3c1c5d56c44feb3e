import { EmptyPicture } from './placeholderPictures.tsx';

interface Props {
  title: string;
  note: string;
  /** What can be done about it. */
  action?: { label: string; run: () => void };
}

/** Stands among other things, where a list has no entries yet. */
export const NothingYet = ({ title, note, action }: Props) => (
  <div class="pt-20 flex flex-col items-center text-center">
    <EmptyPicture />
    <p class="mt-16 text-15">{title}</p>
    <p class="mt-6 text-13 text-tertiary">{note}</p>
    {action && (
      <button type="button" class="mt-4 h-44 px-20 flex items-center" onClick={action.run}>
        <span class="w-90 h-30 flex items-center justify-center rounded-15 bg-brand text-13 text-on-brand">
          {action.label}
        </span>
      </button>
    )}
  </div>
);
