import { Icon } from '../../ui/Icon.tsx';
import { showModalSheet } from '../../ui/sheet.tsx';
import type { VipBenefit } from './benefits.ts';
import { BenefitExamples, BenefitIntroRow } from './benefitViews.tsx';

/** Explains one benefit; true when the person wants to know more. */
export const showVipBenefitSheet = (benefit: VipBenefit): Promise<boolean | null> =>
  showModalSheet<boolean>(
    (close) => (
      <>
        <header class="shrink-0 sticky top-0 z-1 pl-16 flex items-center border-b border-second bg-surface">
          <h2 class="grow min-w-0 truncate text-17 font-semibold">{benefit.title}</h2>
          <button
            type="button"
            aria-label="关闭"
            class="size-56 grid place-items-center text-tertiary"
            onClick={() => close()}
          >
            <Icon name="close" />
          </button>
        </header>
        <div class="px-16 pt-16 pb-20">
          {benefit.intro && <BenefitIntroRow icon={benefit.icon} {...benefit.intro} />}
          <BenefitExamples {...benefit} />
        </div>
        <footer class="shrink-0 sticky bottom-0 px-16 py-12 border-t border-second bg-surface">
          <button
            type="button"
            class="w-full min-h-44 rounded-22 border border-primary text-15 font-bold active:bg-subtle"
            onClick={() => close(true)}
          >
            查看更多权益详情
          </button>
        </footer>
      </>
    ),
    { label: benefit.title, class: 'rounded-t-20 bg-surface' },
  );
