import { useState } from 'preact/hooks';
import { useRoute } from '../../pages/index.ts';
import { deepEqual } from '../../records/index.ts';
import { CompanyAddress, regionOf } from '../../records/jobs.ts';
import { addressBody, CompanyAddressApi } from '../../subjects/company/CompanyAddressApi.ts';
import { addressSaver, companyAddressProvider } from '../../subjects/company/companyAddresses.ts';
import { ADDRESS_DETAIL, useAddressForm } from '../../subjects/company/useAddressForm.ts';
import { confirmed } from '../../ui/dialog.tsx';
import { FormSelectRow } from '../../ui/FormSelectRow.tsx';
import { Page } from '../../ui/Page.tsx';
import { PageHeading } from '../../ui/PageHeading.tsx';
import { perform } from '../../ui/perform.ts';
import { ThemedButton } from '../../ui/ThemedButton.tsx';
import { ToggleSwitch } from '../../ui/ToggleSwitch.tsx';
import { showToast } from '../../ui/toast.tsx';
import { useLeaveGuard } from '../../ui/useLeaveGuard.ts';

const DEFAULT = '设为默认单位地址';

/** Adds a place of work, or changes it. Closes with what was saved. */
export function WorkAddressEditPage({ address: stored }: { address?: CompanyAddress }) {
  const route = useRoute();
  const [before] = useState(() => stored ?? new CompanyAddress());
  const { address, setAddress, pickRegion, editDetail } = useAddressForm(before);
  const { id } = before;
  const [store] = useState(() => addressSaver(id));
  useLeaveGuard(() => !deepEqual(addressBody(address), addressBody(before)));

  const change = (running: string, done: string, call: () => Promise<unknown>) => {
    // What fails may be done all the same, or a colleague was quicker: the list tells.
    const work = () => call().finally(() => companyAddressProvider.invalidate());
    return perform(work, { running, done, tell: showToast });
  };
  const save = async () => {
    let saved: CompanyAddress | null = null;
    const send = async () => {
      saved = await store(address);
    };
    if (await change('保存中..', id ? '地址更新成功' : '地址添加成功', send)) route.close(saved);
  };
  const remove = async () => {
    const question = { title: '确定删除该地址？', message: '若地址有关联职位，则无法删除', confirmText: '确认' };
    if (!id || !(await confirmed(question))) return;
    if (await change('删除中..', '地址删除成功', () => CompanyAddressApi.delete(id))) route.close();
  };

  const canSave = Boolean(address.city_id && address.detail);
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
        <FormSelectRow
          title="工作地点"
          value={address.city_id ? regionOf(address, ' - ') : null}
          placeholder="请选择工作地点"
          filled
          onClick={pickRegion}
        />
        <FormSelectRow
          title={ADDRESS_DETAIL}
          value={address.detail}
          placeholder="请输入详细地址"
          filled
          onClick={editDetail}
        />
        <div class="mt-10 min-h-54 flex items-center gap-10">
          <span class="grow min-w-0 text-16">{DEFAULT}</span>
          <ToggleSwitch
            label={DEFAULT}
            value={address.is_default === 1}
            onChange={(on) => setAddress((now) => now.with({ is_default: on ? 1 : 0 }))}
          />
        </div>
      </div>
    </Page>
  );
}
