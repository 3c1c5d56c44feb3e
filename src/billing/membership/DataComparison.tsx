/*
 * Draws a fixed showcase of what a membership adds, with sample figures and no loading or state.
 * VipDataComparisonBlock stacks three rows; VipDataComparisonRow gives each the same frame and
 * heading, and the row's own demo goes in as children. The points in the last row are gathered
 * from vipBenefitList, so a change to the benefits shows up here too. Each point is also its own
 * key, so no two benefits may share the same text.
 */
import type { ComponentChildren } from 'preact';
import { Icon, type IconName } from '../../ui/Icon.tsx';
import { TriangleChart } from '../../ui/painters.tsx';
import { vipBenefitList } from './benefits.ts';

const goldText = 'text-gold-deep';

/** What members see of their applications, with figures that are examples. */
export const VipDataComparisonBlock = () => (
  <>
    <h2 class={`text-22 leading-[1.3] font-semibold ${goldText}`}>会员服务数据对比</h2>
    <p class="mt-6 text-12 text-secondary">会员可看到的投递数据（示例，开通后展示真实数据）</p>
    <VipDataComparisonRow icon="sparkles" title="AI 简历诊断+润色" aside="使用后，简历质量显著提高">
      <ResumeScoreDemoChart />
    </VipDataComparisonRow>
    <VipDataComparisonRow
      icon="report"
      title="投递透视"
      aside={
        <>
          这家单位近90天收到
          <span class="inline-block w-30 h-14 mx-4 rounded-7 align-[-2px] bg-outline" />
          份投递
        </>
      }
    >
      <DemoProgressBar />
    </VipDataComparisonRow>
    <VipDataComparisonRow
      icon="trend"
      title="投递周报"
      aside={
        <>
          每周推送投递进展，待跟进<b class={goldText}>3</b>项指标
        </>
      }
    >
      <ul class="p-12 flex flex-col gap-9 rounded-8 bg-veil">
        {vipBenefitList
          .flatMap(({ points }) => points)
          .map((point) => (
            <li key={point} class="flex gap-8 text-12 leading-[1.4] text-secondary">
              <span class="mt-6 size-5 shrink-0 rounded-full bg-gilt" />
              {point}
            </li>
          ))}
      </ul>
    </VipDataComparisonRow>
  </>
);

interface RowProps {
  icon: IconName;
  title: string;
  /**
   * Takes markup as well as text: one row puts a grey blank where a number would be, another a
   * bold figure. It is rendered inside a paragraph, so it may hold inline elements but no blocks.
   */
  aside: ComponentChildren;
  children: ComponentChildren;
}

/**
 * The title and the aside share a wrapping line, so an aside too long for a narrow screen drops
 * below the title instead of squeezing it.
 */
const VipDataComparisonRow = ({ icon, title, aside, children }: RowProps) => (
  <section class="mt-14 p-10 rounded-8 border border-second bg-subtle">
    <header class="mb-12 flex items-center gap-10">
      <span class="size-24 shrink-0 grid place-items-center rounded-6 border border-gilt/50 bg-linear-to-br from-[#fff3d6] to-[#f1d599] text-[#7a4f08]">
        <Icon name={icon} size={15} />
      </span>
      <div class="min-w-0 grow flex flex-wrap items-baseline gap-x-8">
        <h3 class="text-13 font-semibold">{title}</h3>
        <p class="text-12 text-secondary">{aside}</p>
      </div>
    </header>
    {children}
  </section>
);

/**
 * `*:absolute` takes each direct child of the plot out of the flow, so a child added there needs
 * its own insets, and the height has to come from h-144. The legend's colours are set here and not
 * handed to TriangleChart, so a change of colour has to be made in both places.
 */
const ResumeScoreDemoChart = () => (
  <div class="flex items-center gap-12">
    <div class="relative grow h-144 rounded-8 bg-veil text-10 text-secondary *:absolute">
      <div class="inset-x-12 inset-y-12 *:size-full">
        <TriangleChart />
      </div>
      <span class="top-4 inset-x-0 text-center">简历整体评价</span>
      <span class="bottom-4 left-8">简历完整度</span>
      <span class="bottom-4 right-8">简历逻辑性</span>
    </div>
    <div class="shrink-0 flex flex-col gap-22 text-11 text-secondary">
      <span class="flex items-center gap-8">
        <span class="w-28 h-12 rounded-4 bg-[#3f60ba]" />
        使用前
      </span>
      <span class="flex items-center gap-8">
        <span class="w-28 h-12 rounded-4 bg-gilt" />
        使用后
      </span>
    </div>
  </div>
);

/**
 * The reader's own place on the scale, in percent. It sets both the width of the filled part and
 * one of the markers, which keeps the two together. It must differ from the other places, since it
 * serves as a key and decides which marker is highlighted.
 */
const YOU = 68;

/**
 * Hidden from screen readers, as the figures are examples. A marker's left edge is set at its
 * percentage and then pulled back by 9, half of its width of 18, so its centre lies on the spot:
 * the fill that ends at 68% ends under the middle of the marker at 68.
 */
const DemoProgressBar = () => (
  <div aria-hidden="true">
    <div class="relative h-26 *:absolute">
      <span class="inset-x-0 top-3 h-20 rounded-10 bg-second" />
      <span
        class="left-0 top-3 h-20 rounded-10 bg-linear-to-r from-[#ffeed0] via-[#c9a962] via-65% to-[#a07930]"
        style={{ width: `${YOU}%` }}
      />
      {[12, 34, YOU, 86].map((place) => (
        <span
          key={place}
          class={`top-4 -ml-9 size-18 grid place-items-center rounded-full border-3 bg-[#f5f5f5] ${
            place === YOU ? 'border-gilt text-[#a07930] shadow-[0_0_6px_#e0b145]' : 'border-[#d5d8de] text-[#9aa0a8]'
          }`}
          style={{ left: `${place}%` }}
        >
          <Icon name="user" size={9} strokeWidth={2.5} />
        </span>
      ))}
    </div>
    <div class="mt-8 flex justify-between text-11 text-tertiary">
      {[0, 20, 40, 60, 80, 100].map((percent) => (
        <span key={percent}>{percent}%</span>
      ))}
    </div>
  </div>
);
