/*
 * Shows one benefit in full and sells it, either by the use or as part of the membership. The key
 * picks the benefit from vipBenefitList, and a key that isn't there leads to a placeholder. In
 * BenefitDetail a single switch, withMembership, decides both which offers are listed and which
 * pay bar stands below them. Offers and bar don't speak to each other directly: they watch the
 * same provider, so a plan chosen in MembershipPlans appears in the label of MembershipPayBar.
 */
import { useState } from 'preact/hooks';
import { pushLocation, useHolder, useRoute, useSetUp, useWatch } from '../../pages/index.ts';
import { MemberTemplates } from '../../resume/pages.ts';
import { PageStatus } from '../../state/index.ts';
import { formatVipPrice } from '../../subjects/membership/records.ts';
import { Icon } from '../../ui/Icon.tsx';
import { Page } from '../../ui/Page.tsx';
import { PlaceholderKind, StatusPlaceholderView } from '../../ui/StatusPlaceholderView.tsx';
import { tellOfPayments } from '../tellOfPayments.ts';
import { BenefitPackages, PackagePayBar } from './BenefitPackages.tsx';
import { BluePage, underTitleBar } from './BluePage.tsx';
import { type BenefitFeature, type VipBenefit, vipBenefitList } from './benefits.ts';
import { BenefitExamples } from './benefitViews.tsx';
import { CenteredActionMessage, failureMessage, GoldLoadingView } from './goldViews.tsx';
import { PayBar } from './PayBar.tsx';
import { VipPlanPanel } from './VipPlanPanel.tsx';
import { vipPurchaseProvider } from './VipPurchaseController.ts';

/** One benefit in full, for sale with the membership or by the use; closes with true when something was paid. */
export function VipBenefitDetailPage({ benefitKey }: { benefitKey: string }) {
  const benefit = vipBenefitList.find(({ key }) => key === benefitKey);
  // The choice is made before BenefitDetail is mounted, so its hooks run unconditionally and its
  // first state can be taken from a benefit that exists.
  return benefit ? <BenefitDetail benefit={benefit} /> : <UnknownBenefit />;
}

/**
 * Closes without a value, so the opener doesn't take the return for a payment.
 */
function UnknownBenefit() {
  const route = useRoute();
  return (
    <Page title="权益详情" background="subtle">
      <StatusPlaceholderView
        kind={PlaceholderKind.empty}
        text="权益详情不存在或已下线"
        buttonText="返回"
        onButton={() => route.close()}
      />
    </Page>
  );
}

/**
 * The flag isTemplates changes three things together: the templates appear, the examples under
 * 权益介绍 go away, and the plans lose their link to the full list of benefits. Features are keyed by
 * title and notes by their text, so neither may repeat within a benefit.
 */
function BenefitDetail({ benefit }: { benefit: VipBenefit }) {
  const { page, pack, features, notes, footnote, isTemplates } = benefit;
  // A benefit with a pack opens on the sale by the use. One without a pack starts with the
  // membership and stays there, since the tabs that could change it aren't shown.
  const [withMembership, choose] = useState(!pack);
  useSetUp(tellOfPayments);
  // The test `pack && !withMembership` stands here twice, for the bar and for the offers. Both
  // have to change together, or the bar would charge for something other than what is listed above
  // it. The heading shows the subtitle on a line of its own unless it merely repeats the heading.
  return (
    <BluePage
      title={benefit.title}
      bottom={pack && !withMembership ? <PackagePayBar group={pack.group} /> : <MembershipPayBar />}
    >
      <div class={`px-14 pb-16 flex flex-col gap-16 ${underTitleBar}`}>
        <header class="pt-14 flex items-center gap-12 text-white">
          <div class="grow min-w-0">
            <h2 class="text-[clamp(20px,6.6vw,28px)] leading-[1.35] font-extrabold">
              {page.heading}
              {page.subtitle !== page.heading && <span class="block">{page.subtitle}</span>}
            </h2>
            <p class="mt-8 text-14 text-white/90 text-balance">{page.slogan}</p>
          </div>
          <BenefitHeaderIllustration benefit={benefit} />
        </header>

        {features.length > 0 && (
          <div class="relative grid grid-cols-2 gap-10">
            {features.map((feature) => (
              <BenefitFeatureCard key={feature.title} feature={feature} />
            ))}
            {pack && (
              <span class="absolute left-1/2 top-28 -ml-15 size-30 grid place-items-center rounded-full bg-[#3f60ba] text-18 leading-none font-bold text-white">
                +
              </span>
            )}
          </div>
        )}
        {isTemplates && <MemberTemplates />}

        <section class="rounded-12 overflow-hidden bg-subtle shadow-[0_6px_18px_rgb(0_0_0/0.16)]">
          {pack && (
            <div role="tablist" class="grid grid-cols-2">
              <BenefitTabButton title="基础版" selected={!withMembership} onClick={() => choose(false)} />
              <BenefitTabButton
                title="VIP版"
                badge={pack.memberNote}
                selected={withMembership}
                onClick={() => choose(true)}
              />
            </div>
          )}
          <div class="p-12">
            {pack && !withMembership ? (
              <BenefitPackages group={pack.group} unit={pack.unit} />
            ) : (
              <MembershipPlans withLink={!isTemplates} />
            )}
          </div>
        </section>

        {!isTemplates && (
          <section>
            <h2 class="mb-12 text-20 font-bold text-white">权益介绍</h2>
            <div class="p-14 rounded-12 bg-surface">
              <BenefitExamples {...benefit} />
            </div>
          </section>
        )}
        <section class="text-13 leading-[1.6] text-white/88">
          <h2 class="mb-12 text-center text-18 font-bold tracking-[0.4px]">购买须知</h2>
          <ul class="pl-15 flex flex-col gap-8 list-disc">
            {notes.map((note) => (
              <li key={note}>{note}</li>
            ))}
          </ul>
          {footnote && <p class="mt-14 text-center font-bold text-white/80">{footnote}</p>}
        </section>
      </div>
    </BluePage>
  );
}

/**
 * Decoration, hidden from screen readers together with its badge. The three strips take their
 * height, rounding and colour from the `*:` classes of the box around them, so each one sets just
 * its width; another child placed in that box would be styled as a strip too.
 */
const BenefitHeaderIllustration = ({ benefit: { icon, page } }: { benefit: VipBenefit }) => (
  <div aria-hidden="true" class="relative w-92 h-86 shrink-0">
    <div class="absolute inset-x-8 top-12 bottom-0 p-12 pt-16 flex flex-col gap-7 rounded-12 rotate-6 border border-white/30 bg-white/18 *:h-5 *:rounded-3 *:bg-white/50">
      <span class="w-full" />
      <span class="w-3/4" />
      <span class="w-1/2" />
    </div>
    <span class="absolute right-0 top-0 px-7 py-2 rounded-8 bg-white/30 text-11 font-extrabold">{page.badge}</span>
    <span class="absolute left-0 bottom-0 size-38 grid place-items-center rounded-10 bg-linear-to-br from-[#6d9bff] to-[#2457d6]">
      <Icon name={icon} size={20} />
    </span>
  </div>
);

/**
 * The lines serve as their own keys, so a card can't hold the same line twice.
 */
const BenefitFeatureCard = ({ feature: { icon, title, lines } }: { feature: BenefitFeature }) => (
  <section class="p-12 rounded-16 bg-surface">
    <span class="size-28 grid place-items-center rounded-8 bg-tint text-report">
      <Icon name={icon} size={16} />
    </span>
    <h3 class="mt-8 text-15 leading-[1.35] font-bold">{title}</h3>
    <ul class="mt-8 flex flex-col gap-5">
      {lines.map((line) => (
        <li key={line} class="flex gap-6 text-12 leading-[1.45] text-secondary">
          <span class="mt-6 size-5 shrink-0 rounded-full bg-brand" />
          {line}
        </li>
      ))}
    </ul>
  </section>
);

interface TabProps {
  title: string;
  /**
   * Also turns the title gold, whether the tab is selected or not; without it, the title is grey
   * until selected.
   */
  badge?: string;
  selected: boolean;
  onClick: () => void;
}

/**
 * The strip before the title loses its colour when the tab isn't selected but keeps its width, so
 * the titles don't shift when the choice changes.
 */
const BenefitTabButton = ({ title, badge, selected, onClick }: TabProps) => (
  <button
    type="button"
    role="tab"
    aria-selected={selected}
    class={`min-h-48 px-10 py-4 flex flex-wrap items-center gap-x-8 text-14 font-bold ${selected ? 'bg-subtle' : 'bg-second'} ${
      badge ? 'text-gold-deep' : selected ? '' : 'text-secondary'
    }`}
    onClick={onClick}
  >
    <span class={`w-3 h-22 shrink-0 ${selected ? 'bg-report' : ''}`} />
    {title}
    {badge && <span class="px-5 py-2 rounded-6 bg-badge text-10 leading-[1.3] text-white">{badge}</span>}
  </button>
);

/**
 * Unlike BenefitPackages, this doesn't ask for the first load; `load` is here for the buttons that
 * try again.
 */
function MembershipPlans({ withLink }: { withLink: boolean }) {
  const { load, selectSku } = useHolder(vipPurchaseProvider);
  const { offer, pageStatus, error, selectedProduct } = useWatch(vipPurchaseProvider);
  if (pageStatus === PageStatus.errorState)
    return <CenteredActionMessage {...failureMessage(error, '会员套餐加载失败', load)} />;
  // Every status other than failed or fetched counts as loading, so from here on the data has
  // arrived.
  if (pageStatus !== PageStatus.dataFetchState) return <GoldLoadingView class="h-160" />;
  // Covers a missing offer and an offer without products in one test, and leaves `offer` non-null
  // for the panel.
  if (!offer?.products.length)
    return <CenteredActionMessage message="暂未获取到会员套餐" label="重新加载" onClick={load} />;
  // selectSku changes the provider's state and not this component's, which is how the pay bar
  // outside this tree follows the choice.
  return (
    <>
      <VipPlanPanel offer={offer} selected={selectedProduct} onSelect={selectSku} />
      {withLink && (
        <button
          type="button"
          class="w-full min-h-44 text-12 text-gold-deep"
          onClick={() => void pushLocation('/my/vip')}
        >
          点击查看会员全部权益 ▶
        </button>
      )}
    </>
  );
}

/**
 * Stands below the scrolling content while the plans are inside it, so it watches the provider
 * itself. The one state object serves twice: for the selected plan, and for the pageStatus and
 * paying that PayBar reads.
 */
function MembershipPayBar() {
  const { purchase } = useHolder(vipPurchaseProvider);
  const state = useWatch(vipPurchaseProvider);
  const plan = state.selectedProduct;
  // With no plan selected the label is empty too, which disables the button. A plan named 年度 ends
  // in "年度 VIP 会员".
  const label = plan && `支付 ${formatVipPrice(plan)}，${plan.name} VIP 会员`;
  return <PayBar label={label} state={state} purchase={purchase} />;
}
