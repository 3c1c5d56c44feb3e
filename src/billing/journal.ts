/*
 * Lists the asset movements of a tab page by page, and words a single entry for display. The tab's
 * index picks the change type that is sent to the service. The sign in journalAmountText rests on
 * isJournalIncome, which weighs the entry's type against its remark.
 */
import { listPage, plainList } from '../net/index.ts';
import { joined } from '../records/joined.ts';
import { family } from '../state/index.ts';
import { EmployerPaidServicesApi } from './EmployerPaidServicesApi.ts';
import type { AssetJournalEntry } from './walletRecords.ts';

/** What the service calls the movements of each tab. */
const changeTypes = [null, 'credit', 'debit'] as const;

export const assetJournalProvider = family((tab: number) =>
  plainList(async (page) => {
    // Tab 1 asks for 'credit'; tab 0 and an index past the end both send null.
    const { data } = await EmployerPaidServicesApi.getAssetJournals(page, changeTypes[tab] ?? null);
    return listPage(data, page);
  }),
);

/** Some movements say only in words which way they went. */
export function isJournalIncome({ change_type, remark }: AssetJournalEntry): boolean {
  const type = change_type?.toLowerCase() ?? '';
  // These words in the remark make it income whatever the type says.
  if (type === 'credit' || type === '收入' || /获得|发放|充值/.test(remark ?? '')) return true;
  // A remark that starts with "credit" counts unless the type already says it was spent.
  return type !== 'debit' && type !== '消耗' && /^credit/i.test(remark ?? '');
}

export const journalAmountText = (entry: AssetJournalEntry): string =>
  `${isJournalIncome(entry) ? '+' : '-'}${entry.amount ?? 0}`;

/**
 * `||` rather than `??`, so a blank remark falls through too.
 */
export const journalEntryTitle = ({ remark, change_type, biz_type, asset_code }: AssetJournalEntry): string =>
  remark?.trim() || joined(' · ', change_type, biz_type) || (asset_code ?? '');
