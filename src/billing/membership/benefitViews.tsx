/*
 * Turns the data of a benefit into views: demos become captioned figures, points a bulleted card,
 * and an icon with two texts an introductory row. Each demo brings its own component, so these
 * views needn't know which benefit they show.
 */
import { Icon } from '../../ui/Icon.tsx';
import type { VipBenefit } from './benefits.ts';

/** What a benefit looks like in use, or in a few words where there is nothing to see. */
export const BenefitExamples = ({ demos, points }: Pick<VipBenefit, 'demos' | 'points'>) => (
  <>
    <div class="flex flex-col gap-24">
      {demos.map((demo) => (
        <BenefitDemoItem key={demo.caption} {...demo} />
      ))}
    </div>
    {points.length > 0 && <BenefitBulletCard points={points} />}
  </>
);

/**
 * Demo keeps its capital because JSX takes a lowercase tag for an HTML element. It is rendered
 * without props.
 */
const BenefitDemoItem = ({ caption, Demo }: VipBenefit['demos'][number]) => (
  <figure class="flex flex-col gap-12">
    <figcaption class="flex gap-8 text-15 leading-[1.35] font-medium text-balance">
      <span class="mt-4 w-4 h-12 shrink-0 rounded-2 bg-report" />
      {caption}
    </figcaption>
    <div class="relative p-8 pt-26 rounded-8 bg-subtle border border-second">
      <span class="absolute left-0 top-0 px-8 py-2 rounded-tl-[8px] rounded-br-[8px] bg-tint text-11 text-report">
        示例
      </span>
      <Demo />
    </div>
  </figure>
);

/**
 * The texts are the keys, so no two points of a benefit may be the same.
 */
const BenefitBulletCard = ({ points }: { points: string[] }) => (
  <ul class="px-15 rounded-14 bg-subtle">
    {points.map((point) => (
      <li key={point} class="py-12 flex gap-10 border-b border-second last:border-0 text-13 leading-[1.55]">
        <span class="mt-6 size-8 shrink-0 rounded-full bg-[#d9b575]" />
        {point}
      </li>
    ))}
  </ul>
);

/**
 * Takes just the icon from the benefit's type; title and text are separate, so other words than
 * the benefit's own title fit. min-w-0 lets the text column shrink and wrap beside the icon, which
 * keeps its size.
 */
export const BenefitIntroRow = ({ icon, title, text }: Pick<VipBenefit, 'icon'> & { title: string; text: string }) => (
  <div class="mb-16 flex items-center gap-12">
    <span class="size-44 shrink-0 grid place-items-center rounded-12 bg-cream text-gold-deep">
      <Icon name={icon} size={22} />
    </span>
    <div class="min-w-0">
      <h3 class="text-15 font-bold">{title}</h3>
      <p class="mt-4 text-12 leading-[1.5] text-secondary">{text}</p>
    </div>
  </div>
);
