/*
 * Puts the membership page together: hero, plans and comparison in the middle, the pay bar at the
 * bottom. Content and VipPayBar watch the same provider, so a plan tapped in the one changes the
 * label in the other without passing through the page. The membership itself comes from
 * useMembership and supplies the days left and the wording of the button.
 */
import { loginUserProvider, NotLoggedInError } from '../../net/index.ts';
import { pushLocation, useHolder, useSetUp, useWatch } from '../../pages/index.ts';
import { PageStatus } from '../../state/index.ts';
import { formatVipPrice } from '../../subjects/membership/records.ts';
import { tellOfPayments } from '../tellOfPayments.ts';
import { useMembership } from '../useMembership.ts';
import { BluePage } from './BluePage.tsx';
import type { VipBenefit } from './benefits.ts';
import { VipDataComparisonBlock } from './DataComparison.tsx';
import { failureMessage, GoldLoadingView, MembershipMessageView, VipSectionCard } from './goldViews.tsx';
import { PayBar } from './PayBar.tsx';
import { showVipBenefitSheet } from './VipBenefitSheet.tsx';
import { VipHeroSection } from './VipHeroSection.tsx';
import { VipPlanPanel } from './VipPlanPanel.tsx';
import { vipPurchaseProvider } from './VipPurchaseController.ts';

/** What the membership gives and costs; closes with true when it was paid. */
export function VipPurchasePage() {
  const membership = useMembership();
  useSetUp(tellOfPayments);
  return (
    <BluePage title="求职会员" bottom={<VipPayBar isMember={membership !== null} />}>
      <Content daysLeft={membership?.days_left ?? 0} />
    </BluePage>
  );
}

/**
 * Waits for the sheet to close, and goes on to the benefit's own page if it answered with
 * something truthy. The key alone travels with the route.
 */
const openBenefit = async (benefit: VipBenefit) => {
  if (await showVipBenefitSheet(benefit)) void pushLocation('/my/vip/benefit', { key: benefit.key });
};

/**
 * The checks run from login through failure and loading to an empty offer; what gets past them has
 * at least one plan to draw.
 */
function Content({ daysLeft }: { daysLeft: number }) {
  const { load, selectSku } = useHolder(vipPurchaseProvider);
  const { offer, pageStatus, error, selectedProduct } = useWatch(vipPurchaseProvider);
  const isLoggedIn = useWatch(loginUserProvider, ({ user }) => Boolean(user?.id));
  // Without a user id one is invited to log in, whatever the load has come to. A load that failed
  // with NotLoggedInError leads to the same invitation instead of the message for failures below.
  if (!isLoggedIn || error instanceof NotLoggedInError) {
    const login = () => pushLocation('/login');
    return <MembershipMessageView message="登录后开通求职会员" label="去登录" onClick={login} />;
  }
  if (pageStatus === PageStatus.errorState)
    return <MembershipMessageView {...failureMessage(error, '会员信息加载失败', load)} />;
  // Whatever is neither failed nor loaded counts as loading.
  if (pageStatus !== PageStatus.dataFetchState) return <GoldLoadingView />;
  // A load can succeed with an empty list, which would leave the panel without cards.
  if (!offer?.products.length)
    return <MembershipMessageView message="暂未获取到会员套餐" label="重新加载" onClick={load} />;
  return (
    <>
      <VipHeroSection daysLeft={daysLeft} onBenefit={openBenefit} />
      <VipSectionCard class="px-10 py-12">
        <VipPlanPanel offer={offer} selected={selectedProduct} onSelect={selectSku} />
      </VipSectionCard>
      <VipSectionCard class="px-10 pt-16 pb-10">
        <VipDataComparisonBlock />
      </VipSectionCard>
    </>
  );
}

function VipPayBar({ isMember }: { isMember: boolean }) {
  const { purchase } = useHolder(vipPurchaseProvider);
  const state = useWatch(vipPurchaseProvider);
  // Either sign is enough for 续费: a current membership, or the offer's own word on it.
  const renews = isMember || Boolean(state.offer?.hasPaidVipType);
  const plan = state.selectedProduct;
  // No plan, no button: so it is while the first load runs.
  if (!plan) return null;
  // A 30-day plan at 19.9 reads "支付 19.9 / 月度 VIP 会员".
  const label = `${renews ? '续费' : '支付'} ${formatVipPrice(plan)} / ${plan.name} VIP 会员`;
  return <PayBar label={label} state={state} purchase={purchase} timeToRead={1200} />;
}
