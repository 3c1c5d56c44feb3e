export { announcementEndpoints } from './announcements.ts';
export { subscriptionEndpoints } from './subscriptions.ts';
