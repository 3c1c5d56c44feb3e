import { Icon, type IconName } from '../ui/Icon.tsx';

export interface SheetChoice {
  title: string;
  /** Says below the title what comes of it. */
  note?: string;
  /** At the right end. */
  mark?: IconName;
  onClick: () => unknown;
}

/** What can be done with an announcement or an institution, above "取消". */
export const SheetRows = ({ choices, close }: { choices: readonly SheetChoice[]; close: () => void }) => (
  <>
    {choices.map(({ title, note, mark, onClick }) => (
      <button
        key={title}
        type="button"
        class="shrink-0 w-full min-h-64 px-15 py-12 flex items-center gap-12 border-b-[0.5px] border-second text-left active:bg-second"
        onClick={() => {
          close();
          void onClick();
        }}
      >
        <span class="flex-1 min-w-0">
          <span class="block text-15 font-semibold">{title}</span>
          {note && <span class="mt-4 block text-13 text-secondary break-words">{note}</span>}
        </span>
        {mark && <Icon name={mark} class="text-tertiary" />}
      </button>
    ))}
    <div class="h-6 shrink-0 bg-subtle" />
    <button type="button" class="sheet-row text-secondary" onClick={close}>
      取消
    </button>
  </>
);
