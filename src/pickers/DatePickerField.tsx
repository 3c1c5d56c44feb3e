import { useState } from 'preact/hooks';
import { dateColumn } from './dateColumns.ts';
import { dateOf, isUntilNow, offsetsOf, openDateWheels, turnWheel, type WheelUnit } from './dateWheels.ts';
import { toMomentText, UNTIL_NOW } from './formatDate.ts';
import { useGivenValue } from './useGivenValue.ts';
import { Wheels } from './Wheel.tsx';
import { formatOpenYearItem, formatWheelItem } from './wheelTexts.ts';

/** `future` chooses where a period begins; `post` where it ends, which may be "至今". */
type DateFieldDirection = 'post' | 'future';

interface Props {
  direction: DateFieldDirection;
  minDate: Date;
  /** Without it the current month is the last one. */
  maxDate?: Date | null;
  selectedDate: Date;
  /** The text is "至今", or the whole date. */
  onChanged: (date: Date, offsets: number[], text: string) => void;
}

const UNITS: readonly WheelUnit[] = ['y', 'M'];

/** A year and a month, chosen on the page itself: each turn of a wheel counts at once. */
export function DatePickerField({ direction, minDate, maxDate, selectedDate, onChanged }: Props) {
  const now = new Date();
  const untilNow = direction === 'post';
  const open = () => {
    const maximum = untilNow ? now : (maxDate ?? now);
    return openDateWheels({ mode: 'date', minimum: minDate, maximum, initial: selectedDate, untilNow });
  };
  const [wheels, setWheels] = useState(open);
  const textOf = (date: Date) => (untilNow && date.getFullYear() > now.getFullYear() ? UNTIL_NOW : toMomentText(date));
  useGivenValue(textOf(selectedDate), textOf(dateOf(wheels)), () => setWheels(open()));

  const yearText = (year: number) =>
    untilNow ? formatOpenYearItem(year, 'yyyy', now.getFullYear()) : formatWheelItem(year, 'yyyy年');
  const monthText = (month: number) => formatWheelItem(month, 'MM月');

  const turn = (column: number, row: number) => {
    const turned = turnWheel(wheels, UNITS[column] ?? 'y', row);
    setWheels(turned);
    const date = dateOf(turned);
    onChanged(date, offsetsOf(turned), textOf(date));
  };
  return (
    <Wheels
      height={200}
      rowHeight={40}
      textSize={20}
      class="px-2 gap-2 font-medium whitespace-nowrap"
      columns={[dateColumn(wheels, 'y', yearText), isUntilNow(wheels) ? null : dateColumn(wheels, 'M', monthText)]}
      onTurn={turn}
    />
  );
}
