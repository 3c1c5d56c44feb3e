/*
 * Asks a guest for identity, wanted position and city, then leads on to the job list. The answers
 * live in a shared holder, not in this page, so they are there for other pages as well. Each
 * picker is a page that is pushed and awaited; its result is written to the holder, and watching
 * the holder redraws the form.
 */
import { pushLocation, pushSlideUpRoute, useHolder, useWatch } from '../../pages/index.ts';
import { SingleAreaSelectPage } from '../../pickers/pages.ts';
import type { RegionNode } from '../../records/resume.ts';
import { exitGuestMode } from '../../subjects/account/guestMode.ts';
import { guestIntentionProvider } from '../../subjects/jobs/GuestIntentionNotifier.ts';
import { SelectableOptionCard } from '../../ui/choices.tsx';
import { showAppDialog } from '../../ui/dialog.tsx';
import { FormSelectRow } from '../../ui/FormSelectRow.tsx';
import { Page } from '../../ui/Page.tsx';
import { PrimaryButtonBar } from '../../ui/PrimaryButtonBar.tsx';

/**
 * It can't be dismissed, so the guest has to choose a button; leaving guest mode happens only on
 * confirmation.
 */
const confirmExit = () =>
  showAppDialog({
    content: <p class="p-8 text-18 font-medium">确定要退出游客模式吗？</p>,
    cancelText: '取消',
    dismissible: false,
    onConfirm: exitGuestMode,
  });

/**
 * The list opens with whatever the holder contains at that moment, since no field is checked
 * first.
 */
const Actions = () => (
  <footer class="shrink-0 pb-20 text-center">
    <PrimaryButtonBar caption="确定" onClick={() => void pushLocation('/guest/job_list')} />
    <button type="button" class="min-h-44 px-20 text-13 text-secondary active:opacity-50" onClick={confirmExit}>
      退出游客模式
    </button>
  </footer>
);

/** What a guest looks for; the guest's job list starts from it. */
export function GuestIntentionPage() {
  const intention = useHolder(guestIntentionProvider);
  // Read for display, while changes go through the holder above. Only identity 2 selects the first
  // card; any other value shows as a student.
  const { identity, expectedPosition, workCity } = useWatch(guestIntentionProvider);

  const pickPosition = async () => {
    // Returning without a position leaves the earlier one untouched.
    const position = await pushLocation<string>('/guest/job_intention');
    if (position) intention.setExpectedPosition(position);
  };
  const pickCity = async () => {
    // Starts from the city already chosen, or from 0 if there is none.
    const city = await pushSlideUpRoute<RegionNode>(<SingleAreaSelectPage areaId={workCity?.id ?? 0} />);
    if (city) intention.setWorkCity(city);
  };

  return (
    <Page bottom={<Actions />}>
      <div class="px-15">
        <h1 class="pt-5 text-22 font-bold leading-[1.3]">你想找什么工作?</h1>
        <p class="mt-8 mb-20 text-14 text-tertiary">需要你提供以下信息，用于为你提供推荐职位</p>
        <div class="mb-24 flex gap-12">
          <SelectableOptionCard title="职场人" selected={identity === 2} onClick={() => intention.setIdentity(2)} />
          <SelectableOptionCard title="学生" selected={identity !== 2} onClick={() => intention.setIdentity(1)} />
        </div>
        <FormSelectRow title="期望岗位" value={expectedPosition} filled onClick={pickPosition} />
        <FormSelectRow title="工作城市" value={workCity?.name} filled onClick={pickCity} />
      </div>
    </Page>
  );
}
