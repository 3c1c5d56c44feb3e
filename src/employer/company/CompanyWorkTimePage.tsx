/*
 * Edits the company's usual hours together with two optional facts, rest days and overtime. The
 * four fields are copied from the company into local state when the page opens; the picker and the
 * chips change that copy through `change`. Saving sends the whole copy through the profile holder
 * and closes the page if that succeeds.
 */
import { useState } from 'preact/hooks';
import { useHolder, useRoute } from '../../pages/index.ts';
import { showLinkedColumnPicker } from '../../pickers/optionPickers.ts';
import type { Option } from '../../records/options.ts';
import type { Company } from '../../subjects/company/records.ts';
import { OptionChipSelector } from '../../ui/choiceChips.tsx';
import { Icon } from '../../ui/Icon.tsx';
import { Page } from '../../ui/Page.tsx';
import { PageHeading } from '../../ui/PageHeading.tsx';
import { perform } from '../../ui/perform.ts';
import { TextAction } from '../../ui/TextAction.tsx';
import { showCenterToast } from '../../ui/toast.tsx';
import { useLeaveGuard } from '../../ui/useLeaveGuard.ts';
import { companyProfileProvider } from './companyProfile.ts';
import { workHours } from './workHours.ts';

const restScheduleOptions: readonly Option[] = [
  { value: 1, label: '双休' },
  { value: 2, label: '排班轮休' },
];
const workOvertimeOptions: readonly Option[] = [
  { value: 1, label: '不加班' },
  { value: 2, label: '偶尔加班' },
  { value: 3, label: '弹性工作' },
];

/**
 * Exactly the fields this page edits, and so exactly what `save` sends.
 */
type Hours = Pick<Company, 'work_time_begin' | 'work_time_end' | 'break_time' | 'overtime'>;

/**
 * Copies the four fields alone, so the comparison for unsaved changes sees nothing else. Begin and
 * end are taken over as they are.
 */
const hoursOf = ({ work_time_begin, work_time_end, break_time, overtime }: Company): Hours => ({
  work_time_begin,
  work_time_end,
  // What was never chosen is 0 at the service.
  break_time: break_time || null,
  overtime: overtime || null,
});

/** When the company's people usually work. */
export function CompanyWorkTimePage({ company }: { company: Company }) {
  const route = useRoute();
  const { update } = useHolder(companyProfileProvider);
  // The starting point for the comparison below; it stays the same while the page is open.
  const [before] = useState(() => hoursOf(company));
  const [hours, setHours] = useState(before);
  // Merges into the latest state, so a change of one field keeps the others.
  const change = (changes: Partial<Hours>) => setHours((now) => ({ ...now, ...changes }));
  const { work_time_begin: begin, work_time_end: end } = hours;
  // Compares field by field, which suffices because the values are plain. A `break_time` of 0
  // became `null` on both sides, so merely opening the page is no change; choosing 2 is one, and
  // going back to the first value undoes it.
  useLeaveGuard(() => Object.entries(hours).some(([key, value]) => value !== before[key as keyof Hours]));

  // 09:00 and 18:00 only place the picker when no hours are set. They are not in `hours` until the
  // picker reports a choice, so saving before that still asks for the hours.
  const pickTimes = () =>
    showLinkedColumnPicker(
      ['上班时间', '下班时间'],
      workHours,
      ([work_time_begin = '', work_time_end = '']) => change({ work_time_begin, work_time_end }),
      [begin || '09:00', end || '18:00'],
    );
  const save = async () => {
    // Begin and end are required; the two optional fields may go out as `null`.
    if (!begin || !end) return showCenterToast('请选择工作时间');
    if (await perform(() => update(hours), { running: '保存中..', done: '保存成功' })) route.close();
  };

  return (
    <Page right={<TextAction label="保存" onClick={save} />}>
      <div class="px-16 pb-30">
        <PageHeading
          title="单位标准工作时间"
          subtitle="添加工作时间，标准工作时间仅为求职者提供参考，不代表单位所有职位的工作时间。"
        />
        <button
          type="button"
          class="w-full mt-30 mb-20 py-15 border-y-[0.5px] border-outline text-left active:opacity-60"
          onClick={() => void pickTimes()}
        >
          <h2 class="text-16 font-medium">工作时间</h2>
          <span class="mt-16 flex items-center">
            <span class={`grow text-14 ${begin ? '' : 'text-tertiary'}`}>
              {begin ? `${begin} - ${end}` : '请选择工作时间'}
            </span>
            <Icon name="chevronRight" size={16} class="text-tertiary" />
          </span>
        </button>
        <h2 class="text-16 font-medium">休息时间（可选）</h2>
        <OptionChipSelector
          hint="请选择休息时间"
          options={restScheduleOptions}
          initialValue={hours.break_time}
          onChanged={(break_time) => change({ break_time })}
        />
        <h2 class="text-16 font-medium">加班情况（可选）</h2>
        <OptionChipSelector
          hint="请选择加班情况"
          options={workOvertimeOptions}
          initialValue={hours.overtime}
          onChanged={(overtime) => change({ overtime })}
        />
      </div>
    </Page>
  );
}
