import { LoadedHolder, loading, ResponseError } from '../net/index.ts';
import { pause } from '../platform/host.ts';
import { int, list, record } from '../records/index.ts';
import { pageHolder } from '../state/index.ts';
import { EmployerPaidServicesApi } from './EmployerPaidServicesApi.ts';
import { onePayment } from './onePayment.ts';
import { CANCELLED } from './paymentResults.ts';
import type { PayChannel, PaymentGateway } from './types.ts';
import { RechargePreset } from './walletRecords.ts';

/** Mostly long enough for the service to hear of the money. */
const UNTIL_BOOKED = 1500;
const LONGEST_PAUSE = 30_000;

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

  /** Money may be on its way when its payer is back: looks less and less often, until the balance has changed. */
  look = async (service?: PaymentGateway, after = UNTIL_BOOKED): Promise<void> => {
    const isNewest = this.begin('look');
    const { balance } = this.state;
    await pause(after);
    // Of what was paid in the shop our service hears from the app alone.
    await service?.recover();
    await this.load();
    if (isNewest() && this.state.balance === balance && after < LONGEST_PAUSE) void this.look(service, 2 * after);
  };

  /**
   * Pays for more, and brings what the person reads then. The balance has the last word: what came without the app's
   * knowledge is shown before anybody pays again, and may be there though the payment seemed to fail.
   */
  recharge = (service: PaymentGateway, amount: number, channel: PayChannel): Promise<string> =>
    onePayment(async () => {
      const seen = this.state.balance ?? 0;
      // What became of it is asked also when the person has left the page.
      const letGo = this.ref.hold();
      try {
        const recovered = await service.recover();
        const before = (await this.fresh()).balance ?? 0;
        if (recovered.length > 0 || before > seen) throw new ResponseError(0, '余额已更新，请确认后再支付');
        const result = await service.rechargeKesto(amount, channel);
        if (result.success) return result.message;
        if (result !== CANCELLED) await this.look(service);
        if ((this.state.balance ?? 0) > before) return '充值已到账';
        throw new ResponseError(0, result.message);
      } finally {
        letGo();
      }
    });
}

export const employerRechargeProvider = pageHolder(
  (ref) => new EmployerRechargeNotifier(ref, new EmployerRechargeState()),
  (holder) => holder.load(),
);
