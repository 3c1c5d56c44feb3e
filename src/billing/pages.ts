import { card, layer, page } from '../pages/index.ts';
import type { Purchase } from './purchase.ts';
import type { PayChannel } from './types.ts';

export type { PayChannel, Purchase };

export const VipPurchasePage = page(async () => (await import('./membership/VipPurchasePage.tsx')).VipPurchasePage);
export const VipCenterPage = page(async () => (await import('./membership/VipCenterPage.tsx')).VipCenterPage);
export const VipBenefitDetailPage = page<{ benefitKey: string }>(
  async () => (await import('./membership/VipBenefitDetailPage.tsx')).VipBenefitDetailPage,
);
/** For the candidate's own page. */
export const MembershipBanner = card(async () => (await import('./MembershipBanner.tsx')).MembershipBanner);
export const MemberAssetsPage = page(async () => (await import('./MemberAssetsPage.tsx')).MemberAssetsPage);
export const MemberOrdersPage = page(async () => (await import('./MemberOrdersPage.tsx')).MemberOrdersPage);
export const BenefitPackagePage = page<{ group: string }>(
  async () => (await import('./BenefitPackagePage.tsx')).BenefitPackagePage,
);
export const WalletPage = page(async () => (await import('./WalletPage.tsx')).WalletPage);

/** What a pay button does: asks how, pays, and says what came of it. */
export const payFromPage = layer(async () => (await import('./payFromPage.ts')).payFromPage);

/** Sells something. Brings what the person reads when it was bought, and throws what they read when it wasn't. */
export const buy = async (purchase: Purchase): Promise<string> => (await import('./purchase.ts')).buy(purchase);

/** Tells what became of payments whose end the person never heard, before anything else is sold to them. */
export const tellOfPayments = async (): Promise<void> => (await import('./tellOfPayments.ts')).tellOfPayments();

/** The same for whoever comes back to the app: they may have left it to pay, or somebody else had the phone. */
export async function tellOfOpenPayments(): Promise<void> {
  const { unsettledOrders } = await import('./unsettledOrders.ts');
  if (unsettledOrders.all().length > 0) await tellOfPayments();
}

/** Opens one job's insight to the candidate, for money. */
export const unlockJobInsight = async (jobId: number): Promise<string> =>
  (await import('./unlockJobInsight.ts')).unlockJobInsight(jobId);
