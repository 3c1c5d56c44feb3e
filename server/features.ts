import { accounts } from './accounts.ts';
import { analytics } from './analytics.ts';
import { companies } from './companies.ts';
import type { Endpoints } from './endpoints.ts';
import { pictures } from './pictures.ts';
import { push } from './push.ts';
import { resumeEndpoints } from './resumes.ts';
import { storage } from './storage.ts';
import { upgrades } from './upgrades.ts';

/** What the service answers: one table for each feature. */
export const features: Endpoints[] = [
  accounts,
  analytics,
  companies,
  pictures,
  push,
  resumeEndpoints,
  storage,
  upgrades,
];
