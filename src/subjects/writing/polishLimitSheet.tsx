/*
 * Offers two ways on from a spent limit and navigates once the sheet has delivered its result.
 * Each button closes the sheet with a function instead of navigating itself; the awaiting code
 * receives that function and runs it.
 */
import { pushLocation } from '../../pages/index.ts';
import { showModalSheet } from '../../ui/sheet.tsx';

const button = 'grow basis-0 min-h-44 px-10 rounded-22 text-14 font-semibold';

/** Today's AI uses are spent: more of them, or a membership without limit. */
export async function showPolishLimitSheet(): Promise<void> {
  const open = await showModalSheet<() => unknown>(
    (close) => (
      <div class="px-20 pt-24 pb-20 text-center">
        <h2 class="text-16 font-bold">今日润色次数已达上限</h2>
        <p class="mt-10 text-12 leading-[1.5] text-balance text-secondary">
          开通会员可解锁无限次 AI 润色，也可单独购买 AI 诊断/润色次数包。
        </p>
        <div class="mt-20 flex gap-12">
          <button
            type="button"
            class={`${button} border border-gold text-gold`}
            onClick={() => close(() => pushLocation('/my/benefit', { group: 'RESUME_DIAGNOSIS' }))}
          >
            购买次数包
          </button>
          <button type="button" class={`${button} gilded`} onClick={() => close(() => pushLocation('/my/vip'))}>
            开通会员
          </button>
        </div>
      </div>
    ),
    { label: '今日润色次数已达上限', class: 'rounded-t-20 bg-surface' },
  );
  // Without a chosen button there may be no function, and then nothing opens. The navigation isn't
  // awaited, so this promise settles without waiting for the opened page.
  open?.();
}
