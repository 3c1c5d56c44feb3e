import { pushLocation } from '../../pages/index.ts';
import { pickMonth } from '../../pickers/monthPickers.ts';
import { FormSelectRow } from '../../ui/FormSelectRow.tsx';

interface RowProps {
  title: string;
  value: string | null | undefined;
  onChange: (text: string) => void;
  /** False marks the row as one that the resume still needs. */
  filled?: boolean;
}

interface TextRowProps extends RowProps {
  maxLength: number;
  /** The title of the page on which the text is written, when it is not the row's own. */
  pageTitle?: string;
  /** What the text is about, for the AI that can polish it; without it none is offered. */
  aiContentType?: string;
  placeholder?: string;
}

/** A row whose text is written on a page of its own. An emptied text changes nothing. */
export function TextRow({ title, value, onChange, filled = true, ...text }: TextRowProps) {
  const { maxLength, pageTitle = title, aiContentType, placeholder = '请填写' } = text;
  const write = async () => {
    const typed = await pushLocation<string>('/common/textarea', {
      title: pageTitle,
      content: value,
      maxLength,
      ...(aiContentType && { aiPolish: true, aiContentType }),
    });
    if (typed && typed !== value) onChange(typed);
  };
  return <FormSelectRow title={title} value={value} filled={filled} placeholder={placeholder} onClick={write} />;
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
