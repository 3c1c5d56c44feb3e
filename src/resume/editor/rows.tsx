import { pushLocation } from '../../pages/index.ts';
import { pickEndMonth, pickMonth } from '../../pickers/monthPickers.ts';
import { pickOption } from '../../pickers/optionPickers.ts';
import { showRegionPicker } from '../../pickers/regionPicker.ts';
import type { Option } from '../../records/options.ts';
import { writeName } from '../../subjects/resume/writeNames.tsx';
import { askText } from '../../subjects/writing/askText.tsx';
import { FormSelectRow } from '../../ui/FormSelectRow.tsx';
import { showToast } from '../../ui/toast.tsx';

type Text = string | null | undefined;

interface RowProps {
  title: string;
  value: Text;
  onChange: (text: string) => void;
  /** False marks the row as one that the resume still needs. */
  filled?: boolean;
  placeholder?: string;
}

interface TextRowProps extends RowProps {
  maxLength: number;
  /** The title of the page on which the text is written, when it is not the row's own. */
  pageTitle?: string;
  /** What the text is about, for the AI that can polish it; without it none is offered. */
  aiContentType?: string;
}

/** A row whose text is written on a page of its own. An emptied text changes nothing. */
export function TextRow({ title, value, onChange, filled = true, ...text }: TextRowProps) {
  const { maxLength, pageTitle = title, aiContentType, placeholder = '请填写' } = text;
  const write = async () => {
    const written = await askText({ title: pageTitle, text: value, maxLength, aiContentType });
    if (written) onChange(written);
  };
  return <FormSelectRow title={title} value={value} filled={filled} placeholder={placeholder} onClick={write} />;
}

interface SuggestRowProps extends RowProps {
  type: Parameters<typeof writeName>[0];
  maxLength: number;
}

/** A name that the service may know: it is picked while one types, or written out. */
export function SuggestRow({ title, value, onChange, type, maxLength, placeholder = '请填写' }: SuggestRowProps) {
  const write = async () => {
    const typed = await writeName(type, value, maxLength);
    if (typed !== null) onChange(typed);
  };
  return <FormSelectRow title={title} value={value} filled placeholder={placeholder} onClick={write} />;
}

interface NumberRowProps extends Omit<RowProps, 'onChange'> {
  pageTitle?: string;
  isWhole?: boolean;
  onChange: (value: number) => void;
}

export function NumberRow({ title, value, onChange, pageTitle = title, isWhole }: NumberRowProps) {
  const pattern = isWhole ? /^\d+$/ : /^(\d+\.?\d*|\.\d+)$/;
  const write = async () => {
    const typed = await pushLocation<string>('/common/number_input', { title: pageTitle, content: value ?? '' });
    if (!typed || typed === value) return;
    if (pattern.test(typed)) onChange(Number(typed));
    else showToast(isWhole ? '请填写整数' : '请填写正确的数字');
  };
  return <FormSelectRow title={title} value={value} filled placeholder="请填写" onClick={write} />;
}

interface OptionRowProps<V> extends Omit<RowProps, 'value' | 'onChange'> {
  options: readonly Option<V>[];
  value: V | null | undefined;
  onChange: (value: V) => void;
}

export const OptionRow = <V extends string | number>({ title, options, value, onChange }: OptionRowProps<V>) => (
  <FormSelectRow
    title={title}
    value={options.find((option) => option.value === value)?.label}
    filled
    onClick={() => pickOption(options, value, onChange)}
  />
);

/** A province and a city of it, such as 浙江省,杭州. */
export function RegionRow({ title, value, onChange, filled = true, placeholder }: RowProps) {
  const pick = () => {
    const [provinceName, cityName] = (value ?? '').split(',');
    return showRegionPicker((province, city) => onChange(`${province},${city}`), { provinceName, cityName });
  };
  return <FormSelectRow title={title} value={value} filled={filled} placeholder={placeholder} onClick={pick} />;
}

interface MonthRowProps extends RowProps {
  /** Until now, unless it is given. */
  latest?: Date;
}

/** A row with a month, such as 2021-03. */
export function MonthRow({ title, value, onChange, filled = true, latest }: MonthRowProps) {
  return (
    <FormSelectRow title={title} value={value} filled={filled} onClick={() => pickMonth(value, onChange, latest)} />
  );
}

interface PeriodRowProps {
  title: string;
  start: { value: Text; onChange: (month: string) => void };
  end: { value: Text; onChange: (month: string, isUntilNow: boolean) => void };
  /** Its end can be "至今". */
  mayLast?: boolean;
  latest?: Date;
}

/** The first and the last month of something. */
export function PeriodRow({ title, start, end, mayLast, latest }: PeriodRowProps) {
  const pickStart = () => pickMonth(start.value, start.onChange, latest);
  const pickEnd = () =>
    mayLast
      ? pickEndMonth(end.value, end.onChange)
      : pickMonth(end.value, (month) => end.onChange(month, false), latest);
  return (
    <div class="pt-15 bg-surface border-b-[0.5px] border-second">
      <span class="block text-14 text-secondary">{title}</span>
      <span class="mt-5 flex items-center text-16">
        <MonthButton label={`${title}，开始`} month={start.value} onClick={pickStart} />
        <span class="w-30 text-tertiary">—</span>
        <MonthButton label={`${title}，结束`} month={end.value} onClick={pickEnd} />
      </span>
    </div>
  );
}

const MonthButton = ({ label, month, onClick }: { label: string; month: Text; onClick: () => unknown }) => (
  <button
    type="button"
    aria-label={`${label} ${month || '请选择'}`}
    class={`flex-1 min-h-44 text-left active:opacity-60 ${month ? '' : 'text-faint'}`}
    onClick={() => void onClick()}
  >
    {month || '请选择'}
  </button>
);
