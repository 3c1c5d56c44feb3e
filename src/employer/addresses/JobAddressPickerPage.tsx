/*
 * Offers the company's addresses for a job and closes with the chosen one. A tap only marks an
 * address; nothing reaches the opener until the save button is pressed, and that button has no
 * action while nothing is marked. An address added from here is marked at once, so the person
 * needn't look for it in the list.
 */
import { useState } from 'preact/hooks';
import { pushPage, useHolder, useRoute, useWatch } from '../../pages/index.ts';
import { type CompanyAddress, regionOf } from '../../records/jobs.ts';
import { companyAddressProvider } from '../../subjects/company/companyAddresses.ts';
import { CheckMark } from '../../ui/choices.tsx';
import { Page } from '../../ui/Page.tsx';
import { PageHeading } from '../../ui/PageHeading.tsx';
import { PageStateView } from '../../ui/PageStateView.tsx';
import { PrimaryButtonBar } from '../../ui/PrimaryButtonBar.tsx';
import { TextAction } from '../../ui/TextAction.tsx';
import { WorkAddressEditPage } from './WorkAddressEditPage.tsx';

/** Where a job is done: one of the company's addresses. Closes with it. */
export function JobAddressPickerPage({ address }: { address?: CompanyAddress | null }) {
  const route = useRoute();
  // Only for the retry button; the list itself comes from the watched state.
  const { load } = useHolder(companyAddressProvider);
  const { items, status, error } = useWatch(companyAddressProvider);
  // Holds the whole address rather than its id, so a choice that isn't in the list, or not yet,
  // can still be saved. The prop only sets the start; later changes of it have no effect.
  const [selected, select] = useState(address ?? null);

  const add = async () => {
    // Waits until the edit page closes. Leaving it without adding brings nothing, and the earlier
    // mark stays.
    const added = await pushPage<CompanyAddress>(<WorkAddressEditPage />);
    if (added) select(added);
  };
  // The list knows the newest of it, and the names of its region.
  const save = () => route.close(items.find(({ id }) => id === selected?.id) ?? selected);

  return (
    <Page
      right={<TextAction label="添加地址" onClick={add} />}
      bottom={
        <>
          <p class="shrink-0 px-16 pt-10 text-12 text-tertiary">可前往[我的 - 地址管理]中管理</p>
          <PrimaryButtonBar caption="保存" onClick={selected ? save : null} />
        </>
      }
    >
      <div class="px-16 pb-10">
        <PageHeading title="请选择工作地址" subtitle="请填写真实有效的地址，若核实虚假，将受到平台处罚" />
      </div>
      <PageStateView status={status} error={error} onRetry={load} of={items} empty="暂无工作地址信息，请添加地址">
        {() =>
          items.map((one) => (
            <AddressChoice key={one.id} address={one} selected={one.id === selected?.id} onClick={() => select(one)} />
          ))
        }
      </PageStateView>
    </Page>
  );
}

/**
 * The row keeps no state: the page compares ids and tells each row whether it is the chosen one.
 * Comparing objects would lose the mark when the list is loaded again.
 */
interface ChoiceProps {
  address: CompanyAddress;
  selected: boolean;
  onClick: () => void;
}

/**
 * The state is told by aria-pressed as well as by colour and check mark, for those who can't see
 * them.
 */
const AddressChoice = ({ address, selected, onClick }: ChoiceProps) => (
  <button
    type="button"
    aria-pressed={selected}
    class={`group w-full px-16 text-left active:opacity-60 ${selected ? 'text-link' : ''}`}
    onClick={onClick}
  >
    <span class="py-16 flex items-center gap-20 border-b-[0.5px] border-outline group-last:border-0">
      <CheckMark checked={selected} />
      <span class="grow min-w-0 break-words leading-[1.4]">
        <span class="block text-15">{address.detail}</span>
        <span class={`block mt-4 text-14 ${selected ? '' : 'text-tertiary'}`}>{regionOf(address, '·')}</span>
      </span>
    </span>
  </button>
);
