/*
 * Asks for a job, a day or a week in a bottom sheet and answers through a promise. Each pick
 * function passes the sheet's close down as the callback, so calling it with a value gives the
 * answer. A day is taken at the first tap, while jobs and weeks are marked first and confirmed
 * with the button.
 */
import { useState } from 'preact/hooks';
import { useWatch } from '../../pages/index.ts';
import type { EmployerJobBrief } from '../../records/employerJobs.ts';
import { onlineJobsProvider } from '../../subjects/jobs/onlineJobs.ts';
import { ChoiceRow } from '../../ui/ChoiceRow.tsx';
import { PrimaryButtonBar } from '../../ui/PrimaryButtonBar.tsx';
import { showTitledBottomSheet } from '../../ui/sheet.tsx';
import { dateWithDots, formatPeriodRange } from './days.ts';

interface Choice<T> {
  value: T;
  label: string;
}

interface RowsProps<T> {
  choices: readonly Choice<T>[];
  chosen: T;
  onTap: (value: T) => void;
}

/**
 * The value is also the key of its row, so the values of one list have to differ.
 */
const Rows = <T extends string | number>({ choices, chosen, onTap }: RowsProps<T>) => (
  <>
    {choices.map(({ value, label }) => (
      <ChoiceRow key={value} label={label} selected={value === chosen} onClick={() => onTap(value)} />
    ))}
  </>
);

interface ConfirmedProps<T> {
  choices: readonly Choice<T>[];
  /** What is chosen when the sheet opens. */
  current: T;
  note?: string;
  onConfirm: (value: T) => void;
}

/** A long list: a tap only marks, and the button takes what is marked. */
function ConfirmedChoice<T extends string | number>({ choices, current, note, onConfirm }: ConfirmedProps<T>) {
  // current is read at the first render alone. When the jobs arrive and the sheet renders again,
  // the row marked in the meantime stays marked.
  const [chosen, setChosen] = useState(current);
  return (
    <div class="h-420 min-h-0 flex flex-col">
      {note && <p class="px-20 pb-8 text-12 text-tertiary">{note}</p>}
      <div class="grow min-h-0 overflow-y-auto overscroll-contain">
        <Rows choices={choices} chosen={chosen} onTap={setChosen} />
      </div>
      <PrimaryButtonBar caption="确定" onClick={() => onConfirm(chosen)} />
    </div>
  );
}

const ALL_JOBS = '全部职位';

/**
 * 0 stands for all jobs. A job that is not in the list, perhaps because the list has not arrived,
 * gets the same label, and so does one without a title.
 */
export const selectedJobLabel = (jobId: number, jobs: readonly EmployerJobBrief[]): string =>
  (jobId !== 0 && jobs.find(({ id }) => id === jobId)?.title) || ALL_JOBS;

/** The jobs may still be on their way when the sheet opens. */
function JobPickerSheet({ jobId, onConfirm }: { jobId: number; onConfirm: (jobId: number) => void }) {
  // Watched and not read once, so the rows fill in while the sheet is open.
  const jobs = useWatch(onlineJobsProvider, (state) => state.jobs);
  // The row for all jobs is there from the start, so the sheet can be confirmed before any job has
  // come.
  const choices = [
    { value: 0, label: ALL_JOBS },
    ...jobs.map(({ id, title }) => ({ value: id ?? 0, label: title ?? '' })),
  ];
  return <ConfirmedChoice choices={choices} current={jobId} onConfirm={onConfirm} />;
}

/** The id of one of the online jobs, 0 for all; null when the sheet was closed. */
export function pickJob(jobId: number): Promise<number | null> {
  // What failed to load before is tried again.
  if (onlineJobsProvider.read().error) void onlineJobsProvider.holder.load();
  return showTitledBottomSheet<number>((close) => <JobPickerSheet jobId={jobId} onConfirm={close} />, '选择职位');
}

interface DateSheetProps {
  dates: readonly string[];
  /** Empty marks the first one. */
  chosen: string;
  onPick: (date: string) => void;
}

/**
 * With no dates at all the mark falls back to '' and the list is simply empty.
 */
const DashboardDateSheet = ({ dates, chosen, onPick }: DateSheetProps) => (
  <div class="py-8">
    <Rows
      choices={dates.map((date) => ({ value: date, label: dateWithDots(date) }))}
      chosen={chosen || (dates[0] ?? '')}
      onTap={onPick}
    />
  </div>
);

/**
 * The answer is the date as it travels, 2024-03-05, and not the dotted label 2024.03.05 that was
 * tapped.
 */
export const pickDate = (dates: readonly string[], chosen: string): Promise<string | null> =>
  showTitledBottomSheet<string>(
    (close) => <DashboardDateSheet dates={dates} chosen={chosen} onPick={close} />,
    '选择日期',
  );

interface PeriodSheetProps {
  /** The Mondays of the weeks. */
  periods: readonly string[];
  chosen: string;
  onConfirm: (monday: string) => void;
}

/**
 * Only the Monday goes in and out; the label is worked out from it, so 2024-12-30 reads 2024.12.30
 * - 2025.01.05.
 */
const WeeklyReportPeriodSheet = ({ periods, chosen, onConfirm }: PeriodSheetProps) => (
  <ConfirmedChoice
    choices={periods.map((monday) => ({ value: monday, label: formatPeriodRange(monday) }))}
    current={chosen}
    note="统计时段为完整自然周（周一至周日），不含进行中的本周"
    onConfirm={onConfirm}
  />
);

/**
 * Confirming without a tap answers with the week that was already chosen, so an answer need not be
 * a change.
 */
export const pickPeriod = (periods: readonly string[], chosen: string): Promise<string | null> =>
  showTitledBottomSheet<string>(
    (close) => <WeeklyReportPeriodSheet periods={periods} chosen={chosen} onConfirm={close} />,
    '往期周报数据',
  );
