import { useState } from 'preact/hooks';
import { useHolder, useRoute, useWatch } from '../pages/index.ts';
import { deepEqual } from '../records/index.ts';
import { CompanyAddress, regionOf } from '../records/jobs.ts';
import { AddressRows, isWholeAddress } from '../subjects/company/addressForm.tsx';
import { companyAddressProvider } from '../subjects/company/companyAddresses.ts';
import { Icon } from '../ui/Icon.tsx';
import { Page } from '../ui/Page.tsx';
import { PageStateView } from '../ui/PageStateView.tsx';
import { PrimaryButtonBar } from '../ui/PrimaryButtonBar.tsx';
import { useLeaveGuard } from '../ui/useLeaveGuard.ts';

/** Where the interview takes place: one of the company's addresses, or another. Closes with it. */
export function InterviewAddressPickerPage({ address: before }: { address: CompanyAddress | null }) {
  const route = useRoute();
  const { load } = useHolder(companyAddressProvider);
  const { items, status, error } = useWatch(companyAddressProvider);
  const [address, setAddress] = useState(before ?? new CompanyAddress());
  const canSave = isWholeAddress(address);
  useLeaveGuard(() => !deepEqual(address, before ?? new CompanyAddress()));

  return (
    <Page
      title="面试地址"
      bottom={<PrimaryButtonBar caption="保存" onClick={canSave ? () => route.close(address) : null} />}
    >
      <div class="px-15">
        <AddressRows address={address} onChange={setAddress} title="面试地点" between=" / " />
      </div>
      <h2 class="mt-10 px-15 py-12 text-14 text-secondary">快速选择</h2>
      <PageStateView status={status} error={error} onRetry={load} of={items} empty="暂无工作地址">
        {() =>
          items.map((one) => {
            const isChosen = deepEqual(one, address);
            return (
              <button
                key={one.id}
                type="button"
                aria-pressed={isChosen}
                class={`w-full min-h-60 px-15 py-10 flex items-center gap-12 text-left active:opacity-60 ${
                  isChosen ? 'text-link' : ''
                }`}
                onClick={() => setAddress(one)}
              >
                <Icon name={isChosen ? 'checkCircle' : 'circle'} class={isChosen ? '' : 'text-secondary'} />
                <span class="grow min-w-0 leading-[1.4]">
                  <span class="block truncate text-14 font-medium">{regionOf(one, '/')}</span>
                  <span class="block mt-4 text-13 break-words">{one.detail}</span>
                </span>
              </button>
            );
          })
        }
      </PageStateView>
    </Page>
  );
}
