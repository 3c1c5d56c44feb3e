/*
 * Declares the job pages and the share sheet through loaders that import their module only when
 * the loader runs, so importing this list pulls in none of their code. The form types are imported
 * as types alone and leave nothing behind at run time. A new entry should keep its import inside
 * the arrow, or its module joins whatever bundle loads this list.
 */
import { layer, page } from '../pages/index.ts';
import type { JobListFilter } from './JobListFilter.ts';
import type { JobSearchEntry } from './JobSearchPageNotifier.ts';

export const CandidateJobsTab = page(async () => (await import('./CandidateJobsTab.tsx')).CandidateJobsTab);
/** Loads the home before it opens. */
export const startFeed = async () => (await import('./startFeed.ts')).startFeed();
/**
 * The filter may be left out or be null.
 */
export const JobFilterSheetPage = page<{ filter?: JobListFilter | null }>(
  async () => (await import('./JobFilterSheetPage.tsx')).JobFilterSheetPage,
);
export const JobSearchPage = page<JobSearchEntry>(async () => (await import('./JobSearchPage.tsx')).JobSearchPage);
export const GuestSearchPage = page(async () => (await import('./GuestSearchPage.tsx')).GuestSearchPage);
export const GuestJobListPage = page(async () => (await import('./GuestJobListPage.tsx')).GuestJobListPage);
export const GuestJobDetailPage = page(async () => (await import('./GuestJobDetailPage.tsx')).GuestJobDetailPage);
export const JobDetailPage = page(async () => (await import('./JobDetailPage.tsx')).JobDetailPage);
export const CompanyDetailPage = page(async () => (await import('./CompanyDetailPage.tsx')).CompanyDetailPage);

/** Also for the recruiter, who shares the same poster. */
export const showJobShareSheet = layer(async () => (await import('./shareJobPoster.ts')).showJobShareSheet);
