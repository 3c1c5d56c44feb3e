/** What the service answers: each room lists its tables of endpoints. */
export * as ai from './ai/endpoints.ts';
export * as announcements from './announcements/endpoints.ts';
export * as billing from './billing/endpoints.ts';
export * as chats from './chats/endpoints.ts';
export * as employer from './employer/endpoints.ts';
export * as pictures from './http/pictures.ts';
export * as storage from './http/storage.ts';
export * as interviews from './interviews/endpoints.ts';
export * as jobs from './jobs/endpoints.ts';
export * as people from './people/endpoints.ts';
export * as resumes from './resumes/endpoints.ts';
export * as settings from './settings/endpoints.ts';
