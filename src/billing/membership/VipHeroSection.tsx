/*
 * Draws the top of the membership page: a pill with the days left, fixed slogans, and a row of
 * benefit cards that scrolls sideways. The cards come from vipBenefitList in its order, and a tap
 * hands the whole benefit to onBenefit, so the caller decides what opens. Nothing is kept in state
 * here. A card is as wide as the screen less 48px, divided by 3.1 and held between 106px and
 * 140px: about 110px on a screen of 390px.
 */
import { Icon } from '../../ui/Icon.tsx';
import { underTitleBar } from './BluePage.tsx';
import { type VipBenefit, vipBenefitList } from './benefits.ts';

/**
 * With daysLeft at 0 the pill is left out. The comparison matters: daysLeft > 0 gives false, which
 * renders as nothing, while a bare daysLeft before && would print the 0.
 */
interface Props {
  /** Of a membership in force. */
  daysLeft: number;
  /**
   * May be async; the card discards what it returns, so the handler has to deal with its own
   * failures.
   */
  onBenefit: (benefit: VipBenefit) => unknown;
}

/** What the membership is for, and its benefits side by side. */
export const VipHeroSection = ({ daysLeft, onBenefit }: Props) => (
  <section class={`relative min-h-360 pb-16 text-center ${underTitleBar} ${backdrop}`}>
    {daysLeft > 0 && (
      <p class="mt-4 mr-16 ml-auto w-fit px-10 py-3 rounded-full border border-gilt/60 bg-black/25 text-11 text-[#f4e4ce]">
        VIP · 剩余 {daysLeft} 天
      </p>
    )}
    <h2 class="mt-14 px-16 bg-linear-to-r from-[#ffe3a8] via-[#ffc850] to-[#ffe3a8] bg-clip-text text-transparent text-[clamp(18px,6vw,24px)] leading-[1.3] font-bold break-keep">
      3步加速求职闭环 求职快人一步
    </h2>
    <p class="mt-8 text-16 text-[#f4e4ce]">投递进度 心中有数</p>
    <p class="mt-6 px-16 whitespace-pre-wrap text-[clamp(12px,3.7vw,15px)] text-[#f4e4ce]">
      {'简历质量提升  ×  投递透视  ×  投递周报'}
    </p>
    <div class="no-scrollbar mt-16 px-16 flex gap-8 overflow-x-auto overscroll-x-contain">
      {vipBenefitList.map((benefit) => (
        <VipBenefitCard key={benefit.key} benefit={benefit} onClick={() => onBenefit(benefit)} />
      ))}
    </div>
  </section>
);

/**
 * Read when the section renders, by which time the module has run, so it can stand below its user.
 * The first gradient listed lies on top; the linear one at the end fills the ground under both
 * glows.
 */
const backdrop =
  'bg-[radial-gradient(ellipse_at_80%_0%,rgb(79_132_255/0.55),transparent_60%),radial-gradient(ellipse_at_10%_20%,rgb(63_96_186/0.5),transparent_55%),linear-gradient(#002fa7,#001a5f_75%,#002fa7)]';

/** A part of the next card stays in sight, so that one sees that there is more. */
const VipBenefitCard = ({ benefit, onClick }: { benefit: VipBenefit; onClick: () => unknown }) => (
  <button
    type="button"
    class="w-[clamp(106px,calc((100vw-48px)/3.1),140px)] shrink-0 px-6 pt-14 pb-12 flex flex-col items-center rounded-14 border border-white/20 bg-linear-to-b from-white/20 to-white/6 text-white active:opacity-80"
    onClick={() => void onClick()}
  >
    <span class="size-50 grid place-items-center rounded-14 bg-linear-to-br from-[#ffe9bd] to-[#d9a441] text-[#5b3a05]">
      <Icon name={benefit.icon} size={26} />
    </span>
    <b class="mt-8 text-14 leading-[1.4] whitespace-nowrap">{benefit.title}</b>
    <span class="mt-6 mb-12 text-12 leading-[1.45] text-white/78">
      {benefit.summary[0]}
      <br />
      {benefit.summary[1]}
    </span>
    <span class="mt-auto w-full h-32 grid place-items-center rounded-16 bg-white text-13 font-bold text-navy">
      查看权益
    </span>
  </button>
);
