/** The row "1990年以前". */
const FIRST_YEAR = 1989;

const BACHELOR = 4;
const DOCTOR = 6;

/** A period of study: 0 stands for "请选择". */
export interface StudyYears {
  readonly startYear: number;
  readonly endYear: number;
}

/** Enrolment years from the latest down, "请选择" above them. */
export const startYearsUntil = (thisYear: number) => [
  0,
  ...Array.from({ length: thisYear - FIRST_YEAR + 1 }, (_, i) => thisYear - i),
];

/** The years in which a study that began then may end, the latest first. */
function graduationYears(startYear: number, level: number): number[] {
  const length = startYear === 0 ? 0 : level >= DOCTOR ? 12 : 6;
  return Array.from({ length }, (_, i) => startYear + length - i);
}

/** As long as no graduation year is chosen, "请选择" stands above the years. */
export const endYearsOf = ({ startYear, endYear }: StudyYears, level = 0) => {
  const years = graduationYears(startYear, level);
  return years.length > 0 && endYear === 0 ? [0, ...years] : years;
};

const usualEnd = (startYear: number, level: number) => startYear + (level === BACHELOR ? 4 : 3);

/** A stored graduation year that can't belong to its enrolment year gives way to the usual one. */
export function openStudyYears(stored: StudyYears, level = 0): StudyYears {
  if (stored.startYear === 0) return { startYear: 0, endYear: 0 };
  const startYear = Math.max(stored.startYear, FIRST_YEAR);
  const isPossible = endYearsOf({ ...stored, startYear }, level).includes(stored.endYear);
  return { startYear, endYear: isPossible ? stored.endYear : usualEnd(startYear, level) };
}

/** The first enrolment year leaves the graduation to be chosen; another one brings its usual length along. */
export const withStartYear = (years: StudyYears, startYear: number, level = 0): StudyYears => ({
  startYear,
  endYear: startYear === 0 || years.startYear === 0 ? 0 : usualEnd(startYear, level),
});

/** How far both wheels stand above their first year. */
export function studyOffsets({ startYear, endYear }: StudyYears, thisYear: number): number[] {
  return [(startYear || thisYear + 1) - FIRST_YEAR, endYear === 0 ? 0 : endYear - startYear - 1];
}

export const startYearText = (year: number) => {
  if (year === 0) return '请选择';
  return year === FIRST_YEAR ? '1990年以前' : `${year}年`;
};

export const endYearText = (year: number) => (year === 0 ? '请选择' : `${year}年`);
