/*
 * Lists the company's addresses and leads to the form that adds or changes one. The list comes
 * from the shared holder, so the results of the edit pages aren't read here: coming back to this
 * page loads it again, as does pulling it down. With no items, one placeholder covers loading,
 * failure and an empty list, depending on the status.
 */
import { pushPage, useHolder, useShownAgain, useWatch } from '../../pages/index.ts';
import { type CompanyAddress, regionOf } from '../../records/jobs.ts';
import { companyAddressProvider } from '../../subjects/company/companyAddresses.ts';
import { Icon } from '../../ui/Icon.tsx';
import { Page } from '../../ui/Page.tsx';
import { PageStateView } from '../../ui/PageStateView.tsx';
import { PrimaryButtonBar } from '../../ui/PrimaryButtonBar.tsx';
import { RefreshListView } from '../../ui/RefreshListView.tsx';
import { PlaceholderKind, StatusPlaceholderView } from '../../ui/StatusPlaceholderView.tsx';
import { WorkAddressEditPage } from './WorkAddressEditPage.tsx';

/** The company's places of work, where jobs are done and interviews held. */
export function WorkAddressListPage() {
  // One function serves pulling down, retrying and the return to this page.
  const { load } = useHolder(companyAddressProvider);
  const { items, status, error } = useWatch(companyAddressProvider);
  // Colleagues add some too, and one that could not be told of may be there.
  useShownAgain(() => void load());
  // The index passed to each row is compared with the length of the list: of three addresses the
  // one at index 2 is the last, and goes without a dividing line.
  return (
    <Page
      title="地址管理"
      bottom={<PrimaryButtonBar caption="+添加工作地点" onClick={() => void pushPage(<WorkAddressEditPage />)} />}
    >
      <RefreshListView
        items={items}
        onRefresh={load}
        empty={
          <PageStateView
            status={status}
            error={error}
            onRetry={load}
            empty={<StatusPlaceholderView kind={PlaceholderKind.empty} />}
          />
        }
      >
        {(address, index) => <AddressRow key={address.id} address={address} isLast={index === items.length - 1} />}
      </RefreshListView>
    </Page>
  );
}

/**
 * A tap passes the whole address on, which puts the edit page in its changing mode; the button at
 * the bottom passes none and so adds. The badge needs is_default to be exactly 1, so an absent
 * value shows none.
 */
const AddressRow = ({ address, isLast }: { address: CompanyAddress; isLast: boolean }) => (
  <button
    type="button"
    class="w-full pl-16 text-left active:bg-subtle"
    onClick={() => void pushPage(<WorkAddressEditPage address={address} />)}
  >
    <span class={`pr-16 py-16 flex items-center gap-10 border-outline ${isLast ? '' : 'border-b-[0.5px]'}`}>
      <span class="grow min-w-0 break-words leading-[1.4]">
        <span class="block text-16 font-semibold">{address.detail}</span>
        <span class="mt-4 flex items-center gap-6 text-12 text-tertiary">
          {regionOf(address, '·')}
          {address.is_default === 1 && (
            <span class="shrink-0 px-4 rounded-4 bg-urgent text-white leading-[1.5]">默认</span>
          )}
        </span>
      </span>
      <Icon name="chevronRight" class="text-tertiary" />
    </span>
  </button>
);
