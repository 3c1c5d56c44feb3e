export { applicationEndpoints } from './applications.ts';
export { collections } from './collections.ts';
export { interactions } from './interactions.ts';
export { jobInsight } from './jobInsight.ts';
export { jobPeers } from './jobPeers.ts';
export { jobEndpoints } from './jobs.ts';
export { suggestions } from './suggestions.ts';
