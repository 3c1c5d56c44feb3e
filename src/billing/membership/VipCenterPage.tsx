/*
 * Shows how long a membership lasts, how the week went and what the benefits are. Content watches
 * memberCenterProvider and passes parts of its state down to the header and the cards; the choice
 * of a weekly series travels back up through selectSeries. The data is loaded again when the page
 * comes back into view and when the day changes. From here one goes on to /my/vip to buy or renew,
 * or to the assets page for details.
 */
import { pushLocation, useHolder, useShownAgain, useWatch } from '../../pages/index.ts';
import { PageStatus } from '../../state/index.ts';
import { InsightCard } from '../../ui/InsightCard.tsx';
import { useNewDay } from '../../ui/useNewDay.ts';
import { BenefitIconBadge } from '../BenefitIconBadge.tsx';
import { BluePage, underTitleBar } from './BluePage.tsx';
import type { MemberBenefitItem, MemberOverview } from './centreRecords.ts';
import { failureMessage, GoldLoadingView, GoldPillButton, MembershipMessageView } from './goldViews.tsx';
import { memberCenterProvider } from './MemberCenterController.ts';
import { CastingProgressCard, WeeklyReportCard } from './progressCards.tsx';

/** How long one is a member, what came of it this week, and what it brings. */
export const VipCenterPage = () => (
  <BluePage title="会员中心">
    <Content />
  </BluePage>
);

/**
 * Shared by the header's second button, the benefit tiles and the link below them, so they all
 * lead to the same page.
 */
const openAssets = () => void pushLocation('/my/member/assets');

/**
 * Kept apart from the page, so that the blue frame and its title stay in place while this loads or
 * fails.
 */
function Content() {
  const { load, selectSeries } = useHolder(memberCenterProvider);
  const { status, error, overview, reminders, series, selectedSeries } = useWatch(memberCenterProvider);
  // The pages above renew the membership and use its benefits.
  useShownAgain(() => void load());
  // The days left depend on the date, so a page left open past midnight would otherwise show
  // yesterday's count.
  useNewDay(load);
  // Tested before the overview, so a failure takes the place of the page even when an earlier
  // overview is still held.
  if (status === PageStatus.errorState)
    return <MembershipMessageView {...failureMessage(error, '会员信息加载失败', load)} />;
  // Goes by the missing overview and not by the status: while a repeated load runs, the overview
  // already held stays on screen instead of giving way to the loading view.
  if (!overview) return <GoldLoadingView />;
  // The reminders are null when they couldn't be fetched, and can also say themselves that they
  // aren't available; either way the card is left out. The weekly report is for members, while the
  // benefits are shown to everyone.
  return (
    <div class={`min-h-full flex flex-col ${underTitleBar}`}>
      <VipCenterHeader overview={overview} />
      <div class="grow px-14 pt-14 pb-[calc(env(safe-area-inset-bottom)+20px)] flex flex-col gap-12 rounded-t-20 bg-subtle">
        {reminders?.available && <CastingProgressCard reminders={reminders} />}
        {overview.vip.is_vip && <WeeklyReportCard series={series} selected={selectedSeries} onSelect={selectSeries} />}
        <MemberBenefitsCard overview={overview} />
        <p class="text-center text-12 text-tertiary">会员权益随有效期同步失效，续费可延续</p>
      </div>
    </div>
  );
}

/** "2027.01.30"; a text that is no date stays as it is. */
const vipValidityDate = (time: string): string => (time.length < 10 ? time : time.slice(0, 10).replaceAll('-', '.'));

/**
 * is_vip switches the whole header: a member sees the name, the end date, the days left and a
 * second button, and others see the number of privileges and an invitation to join. The first
 * button changes its label but leads to the same page in both cases.
 */
function VipCenterHeader({ overview: { vip, privileges } }: { overview: MemberOverview }) {
  // An empty vip_name falls back to 求职会员 through `||`, which `??` wouldn't do, and an empty
  // vip_type_code leaves its badge out.
  const { is_vip, vip_name, vip_type_code, end_time, days_left } = vip;
  return (
    <header class="px-20 pt-10 pb-24 text-white/72">
      <div class="flex items-center gap-8">
        <h2 class="min-w-0 truncate text-24 leading-[1.35] font-bold text-gilt-soft">
          {is_vip ? vip_name || '求职会员' : '未开通求职会员'}
        </h2>
        {is_vip && vip_type_code && (
          <span class="shrink-0 px-8 py-1 rounded-full border border-gilt text-11 text-gilt">{vip_type_code}</span>
        )}
      </div>
      <p class="mt-6 text-13">
        {is_vip ? `有效期至 ${vipValidityDate(end_time)}` : `开通后享 ${privileges} 项专属特权`}
      </p>
      {is_vip && (
        <p class="mt-6 text-13">
          剩余 <b class="text-28 leading-[1.2] text-gilt-soft">{days_left}</b> 天
        </p>
      )}
      <div class="mt-16 flex flex-wrap gap-12">
        <GoldPillButton label={is_vip ? '续费会员' : '立即开通'} onClick={() => pushLocation('/my/vip')} />
        {is_vip && <GoldPillButton label="道具与记录" onClick={openAssets} outlined />}
      </div>
    </header>
  );
}

/**
 * The number in the note is the service's own and isn't counted from the tiles, so the two can
 * differ. Tiles are keyed by name, so names have to be unique.
 */
const MemberBenefitsCard = ({ overview: { privileges, benefits } }: { overview: MemberOverview }) => (
  <InsightCard title="我的会员权益" note={`共 ${privileges} 项 · 点击查看道具明细`}>
    <div class="grid grid-cols-2 gap-10">
      {benefits.map((benefit) => (
        <MemberBenefitTile key={benefit.name} benefit={benefit} />
      ))}
    </div>
    <button type="button" class="mt-4 -mb-8 w-full min-h-44 text-12 text-tertiary" onClick={openAssets}>
      查看道具与使用记录 &gt;
    </button>
  </InsightCard>
);

/**
 * A tap doesn't pass on which benefit was chosen. The line with the total used, the one place
 * where the unit appears, is left out at 0.
 */
const MemberBenefitTile = ({ benefit }: { benefit: MemberBenefitItem }) => (
  <button
    type="button"
    class="p-12 flex flex-col rounded-12 border border-second text-left active:opacity-70"
    onClick={openAssets}
  >
    <span class="w-full flex items-center gap-8">
      <BenefitIconBadge icon={benefit.icon} size={30} />
      <span class="min-w-0 text-13 leading-[1.3] font-semibold">{benefit.name}</span>
    </span>
    <b class="mt-8 text-15 text-report">{benefit.value_text}</b>
    <span class="mt-2 line-clamp-2 text-11 leading-[1.4] text-tertiary">{benefit.sub_text}</span>
    {benefit.used > 0 && (
      <span class="mt-2 text-11 text-tertiary">
        累计 {benefit.used}
        {benefit.unit}
      </span>
    )}
  </button>
);
