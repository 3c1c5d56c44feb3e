/*
 * Asks for one option of a category in a bottom sheet and resolves to its text. Tapping an option
 * only marks it; the button passes the marked one to close, which ends the sheet and gives the
 * promise its value.
 */
import { useState } from 'preact/hooks';
import { PrimaryButtonBar } from '../../ui/PrimaryButtonBar.tsx';
import { showTitledBottomSheet } from '../../ui/sheet.tsx';
import type { ReportReasonCategory } from './reportReasons.ts';

/** What exactly happened; null when the sheet was closed. */
export const pickReportReason = ({ options }: ReportReasonCategory): Promise<string | null> =>
  showTitledBottomSheet<string>((close) => <ReportReasonSheet options={options} onChoose={close} />, '具体情况说明');

interface Props {
  options: readonly string[];
  onChoose: (option: string) => void;
}

function ReportReasonSheet({ options, onChoose }: Props) {
  // Null until an option is tapped, and as long as it is null the button gets no handler, so an
  // empty choice can't be confirmed. It belongs to the sheet, so marks that weren't confirmed
  // never reach the report.
  const [chosen, setChosen] = useState<string | null>(null);
  return (
    <>
      <fieldset aria-label="具体情况说明" class="border-t-[0.5px] border-second">
        {options.map((option) => (
          <label key={option} class="min-h-48 px-15 py-8 flex items-center gap-10 text-14 active:bg-second">
            <span class="flex-1">{option}</span>
            <input
              type="radio"
              name="reason"
              checked={option === chosen}
              class="radio"
              onChange={() => setChosen(option)}
            />
          </label>
        ))}
      </fieldset>
      <PrimaryButtonBar caption="确定" onClick={chosen === null ? null : () => onChoose(chosen)} />
    </>
  );
}
