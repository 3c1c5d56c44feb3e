import { LoadedHolder, loading, ResponseError } from '../net/index.ts';
import { pause } from '../platform/host.ts';
import { int, list, record } from '../records/index.ts';
import { pageHolder } from '../state/index.ts';
import { EmployerPaidServicesApi } from './EmployerPaidServicesApi.ts';
import { CANCELLED } from './paymentResults.ts';
import type { PaymentResult } from './types.ts';
import { RechargePreset } from './walletRecords.ts';

/** Long enough for the service to hear of the money. */
export const UNTIL_BOOKED = 1500;

class EmployerRechargeState extends record('EmployerRechargeState', {
  /** Null while nobody knows it. */
  balance: int,
  presets: list(RechargePreset).or([]),
  ...loading,
}) {}

/** The recruiter's kesto, and what can be bought of it. */
class EmployerRechargeNotifier extends LoadedHolder<EmployerRechargeState> {
  protected async fetch() {
    const [balanceReply, options] = await Promise.all([
      EmployerPaidServicesApi.getAssetBalance(),
      EmployerPaidServicesApi.getRechargeOptions(),
    ]);
    const balances = balanceReply.data?.balances ?? [];
    const kesto = balances.find(({ asset_code }) => asset_code === 'ASSET_KS') ?? balances[0];
    return { balance: kesto?.balance ?? 0, presets: options.data?.presets ?? [] };
  }

  /** A balance that may be old misleads whoever is about to pay. */
  protected override get mayStay(): boolean {
    return false;
  }

  /**
   * Pays for more, and brings what the person reads then. The balance has the last word: what came without the app's
   * knowledge is shown before anybody pays again, and may be there though the payment seemed to fail.
   */
  recharge = async (pay: () => Promise<PaymentResult>): Promise<string> => {
    const hasGrown = await this.hasGrown();
    if (this.state.error) throw this.state.error;
    if (hasGrown) throw new ResponseError(0, '余额已更新，请确认后再支付');
    const result = await pay();
    if (result.success) return result.message;
    if (result !== CANCELLED) {
      await pause(UNTIL_BOOKED);
      if (await this.hasGrown()) return '充值已到账';
    }
    throw new ResponseError(0, result.message);
  };

  private async hasGrown(): Promise<boolean> {
    const before = this.state.balance ?? 0;
    await this.load();
    return (this.state.balance ?? 0) > before;
  }
}

export const employerRechargeProvider = pageHolder(
  (ref) => new EmployerRechargeNotifier(ref, new EmployerRechargeState()),
  (holder) => holder.load(),
);
