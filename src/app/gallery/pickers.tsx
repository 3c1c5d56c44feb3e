/*
 * Lets every picker be opened from a form row or used directly on the page, and shows what it
 * answers. A row keeps its answer as plain text and hands that text back when its picker is opened
 * again, so most pickers can start from the last choice. The helpers for regions and dates are
 * called once while rendering to fix their settings, and return the function the row runs on a
 * press. The pickers placed on the page keep dates and years in state instead, and turn them into
 * text only for display.
 */
import { useState } from 'preact/hooks';
import { DatePickerField } from '../../pickers/DatePickerField.tsx';
import { dateOfMonthText, formatDateByTokens, toMomentText, UNTIL_NOW } from '../../pickers/formatDate.ts';
import { InterviewTimePicker } from '../../pickers/InterviewTimePicker.tsx';
import { type OptionTree, showLinkedColumnPicker, showOptionPickerSheet } from '../../pickers/optionPickers.ts';
import { type InitialRegion, showRegionPicker } from '../../pickers/regionPicker.ts';
import { showWheelDatePickerSheet } from '../../pickers/wheelDatePicker.ts';
import { YearRangePicker } from '../../pickers/YearRangePicker.tsx';
import { FormSelectRow } from '../../ui/FormSelectRow.tsx';
import { Sample } from './Sample.tsx';

const salaries = ['面议', '1.5K以下', '2K-3K', '3K-4.5K', '4.5K-6K', '6K-8K', '8K-10K', '10K-15K', '15K-20K'];
const kinds = ['本科', '专升本'];
/**
 * A Map leads on to another column and an array ends the branch, so 大专 has two columns and 本科
 * three. The row joins the chosen texts with spaces and splits them again to reopen, as in 本科 学士学位
 * 专升本; an option containing a space would break that.
 */
const degrees: OptionTree = new Map<string, OptionTree>([
  ['大专', ['无学位']],
  [
    '本科',
    new Map([
      ['学士学位', kinds],
      ['无学位', kinds],
    ]),
  ],
  ['硕士', ['硕士学位', '无学位']],
]);

/** A form row that keeps what its picker answers. */
function Row({ title, open }: { title: string; open: (value: string, take: (value: string) => void) => unknown }) {
  // Each row has its own value. The setter itself is passed to open as take, so whatever text the
  // picker delivers is shown at once.
  const [value, setValue] = useState('');
  return <FormSelectRow title={title} value={value} filled onClick={() => open(value, setValue)} />;
}

/**
 * The row's current text is ignored, so the picker is given the same initial region each time,
 * whatever was chosen before. Levels that come back undefined are dropped before joining, which
 * avoids stray spaces.
 */
const openRegion = (initial: InitialRegion) => (_: string, take: (value: string) => void) =>
  showRegionPicker((...region) => take(region.filter((part) => part !== undefined).join(' ')), initial);

/**
 * The kept text depends on the mode: customDate takes the picker's own wording, since its answer
 * may not be a date; a yyyy-MM row writes year and month; the rest use toMomentText, not the
 * display format. The upper limit is the moment of the press, except for datetime, which has none
 * and can reach into the future.
 */
const openDate =
  (format: string, mode: 'customDate' | 'date' | 'time' | 'datetime') =>
  (value: string, take: (value: string) => void) =>
    showWheelDatePickerSheet(
      format,
      dateOfMonthText(value),
      new Date(1970, 0, 1),
      (date, _, text) =>
        take(
          mode === 'customDate'
            ? text
            : format === 'yyyy-MM'
              ? formatDateByTokens(date, ['yyyy', '-', 'mm'])
              : toMomentText(date),
        ),
      { mode, maximum: mode === 'datetime' ? undefined : new Date() },
    );

function Fields() {
  const [start, setStart] = useState(new Date());
  // Date and text are kept together because an end of "until now" shows only in the text. The
  // output checks the text first and formats the date otherwise.
  const [end, setEnd] = useState({ date: new Date(), text: '' });
  const [years, setYears] = useState([0, 0]);
  // Months count from zero, so this is 1 January 1900.
  const first = new Date(1900, 0, 1);
  return (
    <>
      <div class="w-full grid grid-cols-2 gap-10">
        <DatePickerField direction="future" minDate={first} selectedDate={start} onChanged={setStart} />
        <DatePickerField
          direction="post"
          minDate={first}
          selectedDate={end.date}
          onChanged={(date, _, text) => setEnd({ date, text })}
        />
        <output>{formatDateByTokens(start, ['yyyy', '-', 'mm'])}</output>
        <output>{end.text === UNTIL_NOW ? UNTIL_NOW : formatDateByTokens(end.date, ['yyyy', '-', 'mm'])}</output>
      </div>
      <div class="w-full">
        <YearRangePicker
          startYear={years[0] ?? 0}
          endYear={years[1] ?? 0}
          educationLevel={4}
          onChanged={(startYear, endYear) => setYears([startYear, endYear])}
        />
        <output>{years.join(' - ')}</output>
      </div>
    </>
  );
}

export function PickerSection() {
  const [interview, setInterview] = useState('');
  return (
    <>
      <Sample name="Sheets">
        <Row title="期望薪资" open={(value, take) => showOptionPickerSheet(salaries, take, value)} />
        <Row
          title="学历"
          open={(value, take) =>
            showLinkedColumnPicker(
              ['学历', '学位', '类型'],
              degrees,
              (texts) => take(texts.join(' ')),
              value.split(' '),
            )
          }
        />
        <Row title="工作地点" open={openRegion({ provinceCode: 440000, cityCode: 440300, districtCode: 440305 })} />
        <Row title="户籍所在地" open={openRegion({ provinceName: '北京市', cityName: '北京市' })} />
        <Row title="开始时间" open={openDate('yyyy-MM', 'date')} />
        <Row title="结束时间" open={openDate('yyyy-MM', 'customDate')} />
        <Row title="日期" open={openDate('yyyy-MM-dd', 'date')} />
        <Row title="日期和时间" open={openDate('M月d日 E HH:mm', 'datetime')} />
      </Sample>
      <Sample name="On the page">
        <Fields />
      </Sample>
      <Sample name="Interview">
        <div class="w-full">
          <InterviewTimePicker onChanged={(moment) => setInterview(toMomentText(moment))} />
          <output>{interview}</output>
        </div>
      </Sample>
    </>
  );
}
