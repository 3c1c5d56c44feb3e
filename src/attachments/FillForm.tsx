/*
 * Draws a form from a schema sent by the service and hands the edited texts to the caller. The
 * field list is the single state of the inputs: each input sends a function that turns the current
 * list into the next one, and confirming reads the texts out of it. Missing fields are marked,
 * named in a banner and scrolled to before anything is handed on. Selects and dates are chosen in
 * sheets, all other types are typed.
 */
import { useRef, useState } from 'preact/hooks';
import { useRoute } from '../pages/index.ts';
import { LATEST_MONTH, pickMonth } from '../pickers/monthPickers.ts';
import { Icon } from '../ui/Icon.tsx';
import { PrimaryButtonBar } from '../ui/PrimaryButtonBar.tsx';
import { showModalSheet } from '../ui/sheet.tsx';
import { TextArea } from '../ui/TextArea.tsx';
import { showCenterToast } from '../ui/toast.tsx';
import { FillFormFrame } from './FillFormFrame.tsx';
import {
  chooseOption,
  type FillFormField,
  fieldLabel,
  findMissing,
  isChosen,
  keyOf,
  openFields,
  setFieldValue,
  valuesOf,
} from './fillFields.ts';
import type { FillEditSchema, FillFieldOption } from './fillSchema.ts';

interface Props {
  schema: FillEditSchema;
  /** Gets a text for every field that is shown. */
  onConfirm: (values: Record<string, string>) => unknown;
  onClose: () => void;
}

/** The fields of one suggestion, as the service describes them, to be changed before it is adopted. */
export function FillForm({ schema, onConfirm, onClose }: Props) {
  // Built from the schema once, when the form first appears. A different schema passed later to
  // the same form doesn't replace what was edited.
  const [fields, setFields] = useState(() => openFields(schema));
  // Keys of the fields found empty at the last confirmation, less those changed since.
  const [missing, setMissing] = useState<ReadonlySet<string>>(new Set());
  const [error, setError] = useState('');
  // The drawn sections by field key, so that confirm can scroll to one. Hidden fields have no
  // section and so no entry.
  const rows = useRef(new Map<string, HTMLElement | null>());

  const change = (field: FillFormField, next: (now: typeof fields, key: string) => typeof fields) => {
    const key = keyOf(field);
    // Works on the list as it is at that moment, not as it was when the input was drawn; a choice
    // made in a sheet arrives some time later.
    setFields((now) => next(now, key));
    // Takes the red mark off this field alone. The banner's text stays until the next
    // confirmation.
    setMissing((now) => new Set([...now].filter((one) => one !== key)));
  };

  const confirm = async () => {
    try {
      const lacking = findMissing(fields);
      // Marks all the missing fields at once, though the banner and the toast name the first. When
      // none is missing this clears the old marks.
      setMissing(new Set(lacking.map(keyOf)));
      const [first] = lacking;
      setError(first ? `请填写「${fieldLabel(first)}」后再确认` : '');
      // The await matters: without it a rejected onConfirm would slip past the catch below and no
      // message would appear.
      if (!first) return await onConfirm(valuesOf(fields));
      // The banner takes room from the rows once it is drawn.
      setTimeout(() => rows.current.get(keyOf(first))?.scrollIntoView({ behavior: 'smooth', block: 'center' }));
      showCenterToast(`请填写「${fieldLabel(first)}」`);
    } catch (failure) {
      // Leaves the form open with its values, so the candidate can confirm again.
      showCenterToast(`确认失败：${failure instanceof Error ? failure.message : failure}`);
    }
  };

  return (
    <FillFormFrame
      header={
        <header class="shrink-0 min-h-52 pl-15 flex items-center">
          <h2 class="flex-1 text-18 font-semibold leading-[1.3]">{schema.title || schema.module_text || '编辑建议'}</h2>
          <button
            type="button"
            aria-label="关闭"
            class="size-50 grid place-items-center text-tertiary"
            onClick={onClose}
          >
            <Icon name="close" />
          </button>
        </header>
      }
      error={
        error && (
          <p role="alert" class="mx-15 mb-10 p-10 rounded-8 flex items-center gap-6 bg-urgent/10 text-13 text-urgent">
            <Icon name="warning" size={16} />
            {error}
          </p>
        )
      }
      fields={fields.map(
        (field, index) =>
          !field.hidden && (
            <section
              key={index}
              ref={(row) => void rows.current.set(keyOf(field), row)}
              class="px-15 pb-15"
              aria-label={fieldLabel(field)}
            >
              <h3 class={`mb-6 text-14 ${missing.has(keyOf(field)) ? 'text-urgent' : 'text-secondary'}`}>
                {fieldLabel(field)}
                {field.schema.required && <span class="text-urgent"> *</span>}
              </h3>
              <FieldInput
                field={field}
                isMissing={missing.has(keyOf(field))}
                onChange={(next) => change(field, next)}
              />
            </section>
          ),
      )}
      confirm={<PrimaryButtonBar caption="确认" onClick={confirm} />}
    />
  );
}

interface InputProps {
  field: FillFormField;
  isMissing: boolean;
  /**
   * Passes on a step over the whole list, not a new text; FillForm supplies the current list and
   * the key.
   */
  onChange: (next: (now: readonly FillFormField[], key: string) => readonly FillFormField[]) => void;
}

function FieldInput({ field, isMissing, onChange }: InputProps) {
  // Asked again after the option sheet, because the page may have closed in the meantime.
  const { isOpen } = useRoute();
  const { schema, value, untilToday } = field;
  const box = `w-full min-h-44 px-12 rounded-8 border bg-subtle ${isMissing ? 'border-urgent' : 'border-transparent'}`;
  // Shorthand for changes to this field's own value or its 至今 mark; choosing an option goes
  // through chooseOption instead.
  const set = (change: Parameters<typeof setFieldValue>[2]) => onChange((now, key) => setFieldValue(now, key, change));

  if (schema.type === 'select') {
    const pick = async () => {
      const option = await pickOption(field);
      // Null means the sheet was left without a choice, and the old value stays.
      if (option && isOpen()) onChange((now, key) => chooseOption(now, key, option));
    };
    // Shows the chosen option's label. A value that matches no option is shown as it came, so it
    // isn't lost from view.
    const shown = schema.options.find((option) => isChosen(option, field))?.label ?? value;
    return <PickerBox class={box} text={shown} onClick={pick} />;
  }
  // The picker opens at the month in the value: parseYearMonth turns 2021.03 or 2021/03/15 into
  // 2021-03, and an empty text into undefined. Picking a month also sets untilToday to false.
  if (schema.type === 'date') {
    // A course of studies ends in years to come.
    const pick = () =>
      pickMonth(parseYearMonth(value), (month) => set({ value: month, untilToday: false }), LATEST_MONTH);
    // While 至今 is ticked the box shows that word in place of the month and can't be tapped; the
    // tick has to go first. The checkbox appears only where the schema allows it.
    return (
      <div class="flex items-center gap-12">
        <PickerBox
          class={box}
          text={untilToday ? '' : value}
          hint={untilToday ? '至今' : undefined}
          onClick={untilToday ? null : pick}
        />
        {schema.until_today && (
          <label class="shrink-0 min-h-44 flex items-center gap-6 text-14">
            至今
            <input
              type="checkbox"
              class="size-18 accent-brand"
              checked={untilToday}
              onChange={(event) => set({ untilToday: event.currentTarget.checked })}
            />
          </label>
        )}
      </div>
    );
  }
  // Any other type ends up here, also one this form doesn't know. Just textarea gets four rows,
  // the rest one.
  return (
    <TextArea
      label={fieldLabel(field)}
      hint={schema.placeholder ?? ''}
      rows={schema.type === 'textarea' ? 4 : 1}
      value={value}
      onChange={(text) => set({ value: text })}
      class={`${box} py-10`}
    />
  );
}

interface PickerProps {
  text: string;
  hint?: string;
  class: string;
  /** None: there is nothing to pick. */
  onClick: (() => unknown) | null;
}

/**
 * Without onClick the button is disabled and loses its arrow. An empty text gives way to the hint
 * in a paler colour.
 */
const PickerBox = ({ text, hint = '请选择', class: classes, onClick }: PickerProps) => (
  <button
    type="button"
    disabled={!onClick}
    class={`${classes} flex items-center gap-8 text-15 text-left`}
    onClick={() => void onClick?.()}
  >
    <span class={`flex-1 min-w-0 ${text ? '' : 'text-tertiary'}`}>{text || hint}</span>
    {onClick && <Icon name="chevronDown" size={16} class="text-tertiary" />}
  </button>
);

async function pickOption(field: FillFormField): Promise<FillFieldOption | null> {
  // No sheet opens for a select without options; the caller treats this null like a sheet that was
  // dismissed.
  if (field.schema.options.length === 0) return null;
  return showModalSheet<FillFieldOption>(
    (close) =>
      field.schema.options.map((option, index) => (
        <button
          key={index}
          type="button"
          aria-pressed={isChosen(option, field)}
          class="sheet-row border-b border-second aria-pressed:font-semibold aria-pressed:text-link"
          onClick={() => close(option)}
        >
          {option.label}
        </button>
      )),
    { label: fieldLabel(field) },
  );
}

/** As 2021-03, however it is written; nothing for a text that is no month. */
const parseYearMonth = (text: string) => /^(\d{4}).(\d{2})/.exec(text)?.slice(1).join('-');
