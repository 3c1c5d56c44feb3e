import { useState } from 'preact/hooks';
import { showModalSheet } from '../ui/sheet.tsx';
import { type WheelColumn, type WheelSize, Wheels } from './Wheel.tsx';
import { wheelPickerTexts } from './wheelTexts.ts';

/** What one picker differs in from the next: its wheels, and what turning one does to the others. */
interface PickerRules<S> {
  /** What a screen reader calls the sheet. */
  label: string;
  columns: (state: S) => readonly (WheelColumn | null)[];
  turn: (state: S, column: number, row: number) => S;
  onConfirm: (state: S) => void;
  size?: WheelSize;
  class?: string;
}

/** Opens wheels from the bottom of the screen. True when the choice was confirmed. */
export const showPickerSheet = async <S,>(start: S, rules: PickerRules<S>): Promise<boolean> =>
  (await showModalSheet<boolean>((close) => <PickerSheet start={start} rules={rules} close={close} />, {
    label: rules.label,
  })) === true;

interface SheetProps<S> {
  start: S;
  rules: PickerRules<S>;
  close: (confirmed: boolean) => void;
}

function PickerSheet<S>({ start, rules, close }: SheetProps<S>) {
  const [state, setState] = useState(start);
  const confirm = () => {
    rules.onConfirm(state);
    close(true);
  };
  return (
    <>
      <PickerSheetHeader onCancel={() => close(false)} onConfirm={confirm} />
      <Wheels
        {...(rules.size ?? { height: 220, rowHeight: 40, textSize: 18 })}
        class={rules.class}
        columns={rules.columns(state)}
        onTurn={(column, row) => setState((now) => rules.turn(now, column, row))}
      />
    </>
  );
}

const { cancel, confirm } = wheelPickerTexts.zh_cn;

export const PickerSheetHeader = ({ onCancel, onConfirm }: { onCancel: () => void; onConfirm: () => void }) => (
  <header class="shrink-0 h-44 flex justify-between text-16">
    <button type="button" class="pl-22 pr-12 text-secondary active:opacity-60" onClick={onCancel}>
      {cancel}
    </button>
    <button type="button" class="pl-12 pr-22 font-medium text-link active:opacity-60" onClick={onConfirm}>
      {confirm}
    </button>
  </header>
);
