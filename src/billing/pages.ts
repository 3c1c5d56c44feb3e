import { card, page } from '../pages/index.ts';
import { onPhone } from '../platform/host.ts';
import type { PayChannel } from './PaymentService.ts';
import type { Purchase, PurchaseEnd } from './purchase.ts';
import type { JobUnlockOutcome } from './unlockJobInsight.ts';

export type { PayChannel, Purchase, PurchaseEnd };

const playVendors = async () => {
  if (!onPhone()) await import('./cashierInBrowser.tsx');
};

export const VipPurchasePage = page(async () => {
  await playVendors();
  return (await import('./membership/VipPurchasePage.tsx')).VipPurchasePage;
});
export const VipCenterPage = page(async () => (await import('./membership/VipCenterPage.tsx')).VipCenterPage);
export const VipBenefitDetailPage = page<{ benefitKey: string }>(async () => {
  await playVendors();
  return (await import('./membership/VipBenefitDetailPage.tsx')).VipBenefitDetailPage;
});
/** For the candidate's own page. */
export const MembershipBanner = card(async () => (await import('./MembershipBanner.tsx')).MembershipBanner);
export const MemberAssetsPage = page(async () => (await import('./MemberAssetsPage.tsx')).MemberAssetsPage);
export const MemberOrdersPage = page(async () => (await import('./MemberOrdersPage.tsx')).MemberOrdersPage);
export const BenefitPackagePage = page<{ group: string }>(async () => {
  await playVendors();
  return (await import('./BenefitPackagePage.tsx')).BenefitPackagePage;
});
export const WalletPage = page(async () => {
  await playVendors();
  return (await import('./WalletPage.tsx')).WalletPage;
});

/** Asks how to pay, where there is a choice; null when the person doesn't want to after all. */
export const choosePayMethod = async (): Promise<PayChannel | null> =>
  (await import('./PayMethodSheet.tsx')).choosePayMethod();

/** Orders something of another room, pays it, and says what the service knows of it: `end` is "paid" or it isn't. */
export async function buy(purchase: Purchase): Promise<PurchaseEnd> {
  await playVendors();
  return (await import('./purchase.ts')).buy(purchase);
}

/** Opens one job's insight to the candidate, for money. */
export async function unlockJobInsight(jobId: number): Promise<JobUnlockOutcome> {
  await playVendors();
  return (await import('./unlockJobInsight.ts')).unlockJobInsight(jobId);
}
