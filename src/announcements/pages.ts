import { layer, page } from '../pages/index.ts';

export const PublicRecruitmentTab = page(async () => (await import('./PublicRecruitmentTab.tsx')).PublicRecruitmentTab);
export const AnnouncementOriginPage = page(
  async () => (await import('./AnnouncementOriginPage.tsx')).AnnouncementOriginPage,
);
export const AnnouncementSubscriptionPage = page(
  async () => (await import('./AnnouncementSubscriptionPage.tsx')).AnnouncementSubscriptionPage,
);
export const HotAnnouncementListPage = page(
  async () => (await import('./HotAnnouncementListPage.tsx')).HotAnnouncementListPage,
);
export const AnnouncementDetailPage = page(
  async () => (await import('./AnnouncementDetailPage.tsx')).AnnouncementDetailPage,
);
export const AnnouncementFilterPage = page(
  async () => (await import('./AnnouncementFilterPage.tsx')).AnnouncementFilterPage,
);

/** Offers to keep an announcement, and to subscribe to its institution. */
export const showAnnouncementActions = layer(async () => (await import('./cardActions.tsx')).showAnnouncementActions);
