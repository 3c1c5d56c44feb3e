/*
 * Puts a pay button and a link to the agreement at the foot of a page, for whatever purchase the
 * caller hands in. It keeps no state: the label and `state` decide what the button says and
 * whether it can be pressed. A payment that succeeds closes the route with true, which is how the
 * opener learns of it.
 */
import { pushPage, useRoute } from '../../pages/index.ts';
import { isWaiting, PageStatus } from '../../state/index.ts';
import { ValueAddedAgreementPage } from '../../subjects/agreements/pages.ts';
import { payFromPage } from '../payFromPage.ts';

interface Props {
  /** What a tap buys, and its price; null when there is nothing to buy. */
  label: string | null;
  state: { pageStatus: PageStatus; paying: boolean };
  purchase: Parameters<typeof payFromPage>[0];
  /**
   * Handed on to payFromPage as it is.
   */
  timeToRead?: number;
}

/** Pays for what is chosen above, and says what one agrees to by it. */
export function PayBar({ label, state: { pageStatus, paying }, purchase, timeToRead = 1000 }: Props) {
  const route = useRoute();
  const isLoading = isWaiting(pageStatus);
  // `paying` is part of this so that a second tap can't start another payment while one is
  // running.
  const canPay = label !== null && !paying && pageStatus === PageStatus.dataFetchState;
  return (
    <footer class="shrink-0 px-16 pt-12 border-t border-white/12 bg-navy pb-[calc(env(safe-area-inset-bottom)+4px)]">
      <button
        type="button"
        disabled={!canPay}
        class={`w-full min-h-48 px-12 rounded-24 text-16 leading-[1.3] font-bold ${
          canPay ? `gilded active:opacity-80` : 'bg-white/18 text-white/60'
        }`}
        onClick={async () => {
          // Anything but success leaves the page open, with the choice still on it.
          if (await payFromPage(purchase, timeToRead)) route.close(true);
        }}
      >
        {paying ? '支付处理中...' : isLoading ? '套餐加载中...' : (label ?? '暂无可购买套餐')}
      </button>
      <button
        type="button"
        class="w-full min-h-44 text-12 text-white/70"
        onClick={() => void pushPage(<ValueAddedAgreementPage />)}
      >
        付费即表示同意<span class="underline">《岚岫通增值服务协议》</span>
      </button>
    </footer>
  );
}
