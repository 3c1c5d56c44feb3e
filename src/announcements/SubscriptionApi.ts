/*
 * Names the service's calls on subscriptions and the record that each reply is read into.
 * Creating, cancelling and switching push answer with the same record as list, so a caller can
 * take over the new list without asking again.
 */
import { api } from '../net/index.ts';
import { BoolResultResponse } from '../records/replies.ts';
import { SubscriptionFeedResponse, SubscriptionListResponse } from './records.ts';

/**
 * path('feed') gives /v3/gongzhao/subscription/feed.
 */
const path = (operation: string) => `/v3/gongzhao/subscription/${operation}`;

/** Subscriptions to institutions; `resource` is the institution's name. */
export const SubscriptionApi = {
  feed: (page: number) => api.post(path('feed'), { page }, SubscriptionFeedResponse),
  list: () => api.get(path('list'), null, SubscriptionListResponse),
  check: (resource: string) => api.post(path('check'), { resource }, BoolResultResponse),
  create: (resource: string) => api.post(path('create'), { resource }, SubscriptionListResponse),
  cancel: (resource: string) => api.post(path('cancel'), { resource }, SubscriptionListResponse),
  push: (resource: string, push: 0 | 1) => api.post(path('push'), { resource, push }, SubscriptionListResponse),
};
