/*
 * Serves as the form for both a new address and a stored one; the id of the address it opened with
 * tells which. The edited copy lives in the page until saving, and the stored one stays untouched
 * as the measure of what has changed. Saving and deleting go through the shared address holder,
 * and the page closes only when they succeed.
 */
import { useState } from 'preact/hooks';
import { useHolder, useRoute } from '../../pages/index.ts';
import { deepEqual } from '../../records/index.ts';
import { CompanyAddress } from '../../records/jobs.ts';
import { AddressRows, isWholeAddress } from '../../subjects/company/addressForm.tsx';
import { addressBody } from '../../subjects/company/CompanyAddressApi.ts';
import { companyAddressProvider } from '../../subjects/company/companyAddresses.ts';
import { confirmed } from '../../ui/dialog.tsx';
import { Page } from '../../ui/Page.tsx';
import { PageHeading } from '../../ui/PageHeading.tsx';
import { perform } from '../../ui/perform.ts';
import { ThemedButton } from '../../ui/ThemedButton.tsx';
import { ToggleSwitch } from '../../ui/ToggleSwitch.tsx';
import { showToast } from '../../ui/toast.tsx';
import { useLeaveGuard } from '../../ui/useLeaveGuard.ts';

const DEFAULT = '设为默认单位地址';

/** Adds a place of work, or changes it. Closes with what was added. */
export function WorkAddressEditPage({ address: stored }: { address?: CompanyAddress }) {
  const route = useRoute();
  const addresses = useHolder(companyAddressProvider);
  // Made once, so an update of the prop can't shift what the edits are compared with.
  const [before] = useState(() => stored ?? new CompanyAddress());
  const [address, setAddress] = useState(before);
  // Absent for a new address. It then hides the delete button and changes the title and the
  // wording of success.
  const { id } = before;
  // Until the address is whole, the save button gets no action.
  const canSave = isWholeAddress(address);
  // Taken once per page, so that repeated attempts to save go through the same function instead of
  // a fresh one at each drawing.
  const [store] = useState(() => addresses.saver(id));
  // Compares what would be sent, not the records: a difference that addressBody leaves out doesn't
  // hold the person back.
  useLeaveGuard(() => !deepEqual(addressBody(address), addressBody(before)));

  const save = async () => {
    const words = { running: '保存中..', done: id ? '地址更新成功' : '地址添加成功', tell: showToast };
    const saved = await perform(() => store(addressBody(address)), words);
    // After a failure the page stays open with the input. A bare `true` carries no address, so the
    // opener gets null, which JobAddressPickerPage takes as nothing added.
    if (saved) route.close(saved === true ? null : saved);
  };
  const remove = async () => {
    const question = { title: '确定删除该地址？', message: '若地址有关联职位，则无法删除', confirmText: '确认' };
    // Asks first, and goes on only when there is something stored to delete.
    if (!id || !(await confirmed(question))) return;
    const words = { running: '删除中..', done: '地址删除成功', tell: showToast };
    // Closes without a value, since there is no address left to hand back.
    if (await perform(() => addresses.remove(id), words)) route.close();
  };

  return (
    <Page
      bottom={
        <div class="shrink-0 px-15 py-10 flex gap-10">
          {id && (
            <button
              type="button"
              class="button basis-115 shrink bg-second text-secondary"
              onClick={() => void remove()}
            >
              删除
            </button>
          )}
          <ThemedButton class="basis-210 grow" label="保存" onClick={canSave ? save : null} />
        </div>
      }
    >
      <div class="px-16">
        <PageHeading title={id ? '编辑地址' : '添加地址'} subtitle="" />
        <AddressRows address={address} onChange={setAddress} title="工作地点" between=" - " />
        <div class="mt-10 min-h-54 flex items-center gap-10">
          <span class="grow min-w-0 text-16">{DEFAULT}</span>
          <ToggleSwitch
            label={DEFAULT}
            value={address.is_default === 1}
            onChange={(on) => setAddress(address.with({ is_default: on ? 1 : 0 }))}
          />
        </div>
      </div>
    </Page>
  );
}
