/*
 * Gathers the recruiter's payment requests: what payCalls builds for 'employer', and the kesto
 * recharge, balance and journals. The latter stand after the spread, so they would win over a
 * shared call of the same name.
 */
import { api } from '../net/index.ts';
import { payCalls } from './PaidServicesApi.ts';
import { IapOrderCreateResult } from './paymentRecords.ts';
import { AssetBalanceResponse, AssetJournalResponse, RechargeOptionsResponse } from './walletRecords.ts';

/**
 * EmployerRechargeNotifier looks for the same literal among the balances; change both together.
 */
const KESTO = 'ASSET_KS';

export const EmployerPaidServicesApi = {
  ...payCalls('employer'),
  createKestoRechargeOrder: (amount: number, channel: 'ANDROID' | 'HUAWEI_HMS') =>
    api.post('/v1/employer/ks_recharge/orders', { amount, channel }, IapOrderCreateResult),
  getRechargeOptions: () => api.get('/v1/employer/ks_recharge/options', null, RechargeOptionsResponse),
  getAssetBalance: () => api.get('/v1/employer/assets/balance', { asset_code: KESTO }, AssetBalanceResponse),
  getAssetJournals: (page: number, change_type: 'credit' | 'debit' | null) =>
    api.get(
      '/v1/employer/assets/journals',
      { asset_code: KESTO, page, page_size: 20, change_type },
      AssetJournalResponse,
    ),
};
