import { AiQuota } from '../../records/writing.ts';
import { pageHolder, StateHolder } from '../../state/index.ts';
import { AiTextApi, isSuccess } from './AiTextApi.ts';

/** An unknown quota lets people try: the service counts, not the phone. */
export const canUsePolish = (quota: AiQuota | null): boolean =>
  !quota || quota.isUnlimited || (quota.remaining ?? 0) >= 1;

/** Today's AI uses, as far as they are known; every reply of the service brings the new count. */
class PolishQuotaNotifier extends StateHolder<AiQuota | null> {
  load = async (): Promise<void> => {
    const current = this.begin();
    try {
      const reply = await AiTextApi.fetchQuota();
      if (current() && isSuccess(reply) && reply.data) this.setState(reply.data.quota);
    } catch {
      // The bar goes on without a count.
    }
  };

  markExhausted(): void {
    if (!this.state?.isUnlimited) this.setState(new AiQuota({ is_vip: false, remaining: 0 }));
  }
}

export const polishQuotaProvider = pageHolder((ref) => new PolishQuotaNotifier(ref, null));
