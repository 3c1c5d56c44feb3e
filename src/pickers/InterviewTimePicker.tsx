/*
 * Shows a grid of days and asks for hour and minute in a linked column picker. The chosen moment
 * lives in one state value, from which the marked cell, the time row and the picker's starting
 * slot are all derived. The caller hears of a moment only once a time has been taken, not on the
 * tap on a day.
 */
import { useState } from 'preact/hooks';
import { today } from '../records/chinaTime.ts';
import { Icon } from '../ui/Icon.tsx';
import { showCenterToast } from '../ui/toast.tsx';
import { useNewDay } from '../ui/useNewDay.ts';
import { atTime, type CalendarDay, interviewDays, isSameDay, timeSlots, twoDigits } from './interviewCalendar.ts';
import { showLinkedColumnPicker } from './optionPickers.ts';

interface Props {
  onChanged: (moment: Date) => void;
}

/** The day and time of an interview: a tap on a day asks for the time, the row below the days changes it. */
export function InterviewTimePicker({ onChanged }: Props) {
  const [chosen, setChosen] = useState<Date | null>(null);
  useNewDay();
  // Recomputed from `chosen` on every render, as hour and minute texts; the empty list stands for
  // no choice yet.
  const time = chosen ? [twoDigits(chosen.getHours()), twoDigits(chosen.getMinutes())] : [];

  // Serves both ways in: a day cell passes its own date, the time row passes the chosen moment.
  // Since `time` goes along, tapping another day offers the time that was chosen before.
  const askTime = (day: Date) => {
    // State and caller change together here and nowhere else, so the marked day can't differ from
    // the moment reported.
    const take = (slot: string[]) => {
      const moment = atTime(day, slot);
      setChosen(moment);
      onChanged(moment);
    };
    void showLinkedColumnPicker(['时', '分'], timeSlots, take, time);
  };
  // The `T00:00` matters: a text with a time but no zone is read as local midnight, while a bare
  // date would be read as UTC and could fall on the day before.
  return (
    <div class="py-15">
      <div class="grid grid-cols-7 justify-items-center">
        {[...'日一二三四五六'].map((weekday) => (
          <span key={weekday} class="pb-10 text-secondary">
            {weekday}
          </span>
        ))}
        {interviewDays(new Date(`${today()}T00:00`)).map((day) => (
          <DayCell key={day.date.getTime()} day={day} selected={isSameDay(day.date, chosen)} onChoose={askTime} />
        ))}
      </div>
      <button
        type="button"
        class="w-full min-h-44 mt-10 flex items-center gap-10 border-t-[0.5px] border-second active:opacity-60"
        onClick={() => (chosen ? askTime(chosen) : showCenterToast('请选择日期'))}
      >
        <span class="text-16">时间</span>
        <span class={`grow text-right text-16 ${chosen ? '' : 'text-tertiary'}`}>
          {chosen ? `${chosen.getMonth() + 1}月${chosen.getDate()}日\u00a0\u00a0${time.join(':')}` : '请选择时间'}
        </span>
        <Icon name="chevronRight" />
      </button>
    </div>
  );
}

interface CellProps {
  day: CalendarDay;
  selected: boolean;
  onChoose: (day: Date) => void;
}

/**
 * A disabled button fires no click, so `onChoose` gets enabled days only. Being selected wins over
 * being disabled in the colours.
 */
const DayCell = ({ day: { date, lunarLabel, enabled }, selected, onChoose }: CellProps) => (
  <button
    type="button"
    disabled={!enabled}
    aria-pressed={selected}
    aria-label={`${date.getMonth() + 1}月${date.getDate()}日 ${lunarLabel}`}
    class={`w-full max-w-48 h-48 rounded-24 flex flex-col items-center justify-center leading-[1.2] active:enabled:opacity-60 ${
      selected ? 'bg-brand text-on-brand' : enabled ? '' : 'text-faint'
    }`}
    onClick={() => onChoose(date)}
  >
    <span class="text-16 font-semibold tabular-nums">{date.getDate()}</span>
    <span class="text-9">{lunarLabel}</span>
  </button>
);
