import { plainPage } from '../ui/PlainPage.tsx';

export const PublicRecruitmentTab = plainPage('PublicRecruitmentTab');
export const AnnouncementOriginPage = plainPage<{ origin: string }>('AnnouncementOriginPage');
export const AnnouncementSubscriptionPage = plainPage('AnnouncementSubscriptionPage');
export const HotAnnouncementListPage = plainPage('HotAnnouncementListPage');
export const AnnouncementDetailPage = plainPage<{ id: number }>('AnnouncementDetailPage');
export const AnnouncementFilterPage = plainPage<{ filter: Record<string, unknown> }>('AnnouncementFilterPage');
