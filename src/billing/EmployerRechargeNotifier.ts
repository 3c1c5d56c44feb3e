import { apiError, toApiError } from '../net/index.ts';
import { int, list, record } from '../records/index.ts';
import { PageStatus, pageHolder, pageStatus, StateHolder } from '../state/index.ts';
import { EmployerPaidServicesApi } from './EmployerPaidServicesApi.ts';
import { RechargePreset } from './walletRecords.ts';

export class EmployerRechargeState extends record('EmployerRechargeState', {
  /** Null while nobody knows it. */
  balance: int,
  presets: list(RechargePreset).or([]),
  status: pageStatus,
  error: apiError,
}) {}

/** The recruiter's kesto, and what can be bought of it. */
export class EmployerRechargeNotifier extends StateHolder<EmployerRechargeState> {
  load = async (): Promise<void> => {
    const current = this.begin();
    if (this.state.status !== PageStatus.dataFetchState)
      this.setState(this.state.with({ status: PageStatus.busyState, error: null }));
    try {
      const [balanceReply, options] = await Promise.all([
        EmployerPaidServicesApi.getAssetBalance(),
        EmployerPaidServicesApi.getRechargeOptions(),
      ]);
      if (!current()) return;
      const balances = balanceReply.data?.balances ?? [];
      const kesto = balances.find(({ asset_code }) => asset_code === 'ASSET_KS') ?? balances[0];
      const presets = options.data?.presets ?? [];
      this.setState(this.state.with({ balance: kesto?.balance ?? 0, presets, status: PageStatus.dataFetchState }));
    } catch (failure) {
      if (!current()) return;
      // A balance that is on show stays: it was true a moment ago.
      if (this.state.status === PageStatus.dataFetchState) return;
      this.setState(this.state.with({ status: PageStatus.errorState, error: toApiError(failure) }));
    }
  };
}

export const employerRechargeProvider = pageHolder(
  (ref) => new EmployerRechargeNotifier(ref, new EmployerRechargeState()),
  (holder) => holder.load(),
);
