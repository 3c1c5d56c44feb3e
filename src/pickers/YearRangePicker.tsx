/*
 * Keeps a pair of years in state and shows it on two wheels. The props set the pair at first and
 * may replace it later through `useGivenValue`. A turn leads from a row to a year and on to a new
 * pair, which goes to the state and to `onChanged` together.
 */
import { useState } from 'preact/hooks';
import { haptic } from '../platform/haptics.ts';
import {
  endYearsOf,
  endYearText,
  openStudyYears,
  type StudyYears,
  startYearsUntil,
  startYearText,
  studyOffsets,
  withStartYear,
} from './studyYears.ts';
import { useGivenValue } from './useGivenValue.ts';
import { type WheelColumn, Wheels } from './Wheel.tsx';

interface Props {
  /** 0 for none. */
  startYear: number;
  endYear: number;
  educationLevel?: number | null;
  onChanged: (startYear: number, endYear: number, offsets: number[]) => void;
}

const [ENROLMENT, GRADUATION] = ['入学年份', '毕业年份'];

/**
 * A year that isn't in the list puts the wheel on row 0, since `indexOf` gives -1: in [2026,
 * 2025], 2025 has row 1 and 1990 row 0.
 */
const yearColumn = (label: string, years: number[], year: number, textOf: (year: number) => string): WheelColumn => ({
  label,
  count: years.length,
  row: Math.max(years.indexOf(year), 0),
  textAt: (row) => textOf(years[row] ?? 0),
});

/** The years of enrolment and graduation, chosen on the page itself: each turn of a wheel counts at once. */
export function YearRangePicker({ startYear, endYear, educationLevel, onChanged }: Props) {
  const level = educationLevel ?? 0;
  const thisYear = new Date().getFullYear();
  const open = () => openStudyYears({ startYear, endYear }, level);
  const [years, setYears] = useState(open);
  useGivenValue(`${startYear} ${endYear}`, `${years.startYear} ${years.endYear}`, () => setYears(open()));

  const startYears = startYearsUntil(thisYear);
  // Worked out from the held pair at each render; an empty list leaves the right place without a
  // wheel.
  const endYears = endYearsOf(years, level);
  const change = (next: StudyYears) => {
    setYears(next);
    haptic('pulse');
    // Reads `next`, since `years` still holds the old pair until the next render.
    onChanged(next.startYear, next.endYear, studyOffsets(next, thisYear));
  };
  const turn = (column: number, row: number) =>
    change(
      column === 0 ? withStartYear(years, startYears[row] ?? 0, level) : { ...years, endYear: endYears[row] ?? 0 },
    );
  return (
    <>
      <div aria-hidden="true" class="flex text-center text-14 text-secondary">
        <span class="flex-1">{ENROLMENT}</span>
        <span class="flex-1">{GRADUATION}</span>
      </div>
      <Wheels
        height={200}
        rowHeight={40}
        textSize={20}
        class="px-8 gap-4 font-semibold whitespace-nowrap"
        columns={[
          yearColumn(ENROLMENT, startYears, years.startYear, startYearText),
          endYears.length > 0 ? yearColumn(GRADUATION, endYears, years.endYear, endYearText) : null,
        ]}
        onTurn={turn}
      />
    </>
  );
}
