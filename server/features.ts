import { accounts } from './accounts.ts';
import { analytics } from './analytics.ts';
import { captcha } from './captcha.ts';
import { collections } from './collections.ts';
import { companies } from './companies.ts';
import type { Endpoints } from './endpoints.ts';
import { interactions } from './interactions.ts';
import { jobEndpoints } from './jobs.ts';
import { messaging } from './messaging.ts';
import { notices } from './notices.ts';
import { pictures } from './pictures.ts';
import { push } from './push.ts';
import { resumeEndpoints } from './resumes.ts';
import { signIn } from './signIn.ts';
import { storage } from './storage.ts';
import { suggestions } from './suggestions.ts';
import { upgrades } from './upgrades.ts';
import { webSignIn } from './webSignIn.ts';
import { writing } from './writing.ts';

/** What the service answers: one table for each feature. */
export const features: Endpoints[] = [
  accounts,
  analytics,
  captcha,
  collections,
  companies,
  interactions,
  jobEndpoints,
  messaging,
  notices,
  pictures,
  push,
  resumeEndpoints,
  signIn,
  storage,
  suggestions,
  upgrades,
  webSignIn,
  writing,
];
