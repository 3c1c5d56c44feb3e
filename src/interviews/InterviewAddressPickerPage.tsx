import { useRoute } from '../pages/index.ts';
import { deepEqual } from '../records/index.ts';
import { CompanyAddress, regionOf } from '../records/jobs.ts';
import { companyAddressProvider } from '../subjects/company/companyAddresses.ts';
import { ADDRESS_DETAIL, useAddressForm } from '../subjects/company/useAddressForm.ts';
import { AsyncView } from '../ui/AsyncView.tsx';
import { FormSelectRow } from '../ui/FormSelectRow.tsx';
import { Icon } from '../ui/Icon.tsx';
import { Page } from '../ui/Page.tsx';
import { PrimaryButtonBar } from '../ui/PrimaryButtonBar.tsx';
import { useLeaveGuard } from '../ui/useLeaveGuard.ts';

/** Where the interview takes place: one of the company's addresses, or another. Closes with it. */
export function InterviewAddressPickerPage({ address: before }: { address: CompanyAddress | null }) {
  const route = useRoute();
  const { address, setAddress, pickRegion, editDetail } = useAddressForm(before);
  useLeaveGuard(() => !deepEqual(address, before ?? new CompanyAddress()));

  const hasRegion = Boolean(address.city_id);
  return (
    <Page
      title="面试地址"
      bottom={
        <PrimaryButtonBar caption="保存" onClick={hasRegion && address.detail ? () => route.close(address) : null} />
      }
    >
      <div class="px-15">
        <FormSelectRow
          title="面试地点"
          value={hasRegion ? regionOf(address, ' / ') : null}
          placeholder="请选择面试地点"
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
      </div>
      <h2 class="mt-10 px-15 py-12 text-14 text-secondary">快速选择</h2>
      <AsyncView provider={companyAddressProvider} empty="暂无工作地址">
        {(addresses) =>
          addresses.map((one) => (
            <button
              key={one.id}
              type="button"
              aria-pressed={one === address}
              class={`w-full min-h-60 px-15 py-10 flex items-center gap-12 text-left active:opacity-60 ${
                one === address ? 'text-link' : ''
              }`}
              onClick={() => setAddress(one)}
            >
              <Icon name={one === address ? 'checkCircle' : 'circle'} class={one === address ? '' : 'text-secondary'} />
              <span class="grow min-w-0 leading-[1.4]">
                <span class="block truncate text-14 font-medium">{regionOf(one, '/')}</span>
                <span class="block mt-4 text-13 break-words">{one.detail}</span>
              </span>
            </button>
          ))
        }
      </AsyncView>
    </Page>
  );
}
