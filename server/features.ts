import { accounts } from './accounts.ts';
import { analytics } from './analytics.ts';
import { announcementEndpoints } from './announcements.ts';
import { applicationEndpoints } from './applications.ts';
import { assetEndpoints } from './assets.ts';
import { attachmentEndpoints } from './attachments.ts';
import { captcha } from './captcha.ts';
import { cashier } from './cashier.ts';
import { chatHistory } from './chatHistory.ts';
import { chatActions } from './chatActions.ts';
import { chatSettings } from './chatSettings.ts';
import { collections } from './collections.ts';
import { companies } from './companies.ts';
import { companyResumes } from './companyResumes.ts';
import { companyProfile } from './companyProfile.ts';
import { competition } from './competition.ts';
import { defaultAvatars } from './defaultAvatars.ts';
import { diagnosis } from './diagnosis.ts';
import { employerJobs } from './employerJobs.ts';
import { employerOnboarding } from './employerOnboarding.ts';
import type { Endpoints } from './endpoints.ts';
import { faceVerify } from './faceVerify.ts';
import { feedback } from './feedback.ts';
import { fillEndpoints } from './fills.ts';
import { interactions } from './interactions.ts';
import { interviewEndpoints } from './interviews.ts';
import { jobInsight } from './jobInsight.ts';
import { jobPeers } from './jobPeers.ts';
import { jobPosting } from './jobPosting.ts';
import { jobEndpoints } from './jobs.ts';
import { memberCentre } from './memberCentre.ts';
import { membershipEndpoints } from './memberships.ts';
import { messaging } from './messaging.ts';
import { notices } from './notices.ts';
import { orderEndpoints } from './orders.ts';
import { packages } from './packages.ts';
import { pictures } from './pictures.ts';
import { push } from './push.ts';
import { pushSettings } from './pushSettings.ts';
import { receivedApplications } from './receivedApplications.ts';
import { recruitmentFigures } from './recruitmentFigures.ts';
import { resumeEndpoints } from './resumes.ts';
import { resumeTemplates } from './resumeTemplates.ts';
import { signIn } from './signIn.ts';
import { storage } from './storage.ts';
import { subscriptionEndpoints } from './subscriptions.ts';
import { suggestions } from './suggestions.ts';
import { talent } from './talent.ts';
import { talentInteractions } from './talentInteractions.ts';
import { upgrades } from './upgrades.ts';
import { webSignIn } from './webSignIn.ts';
import { writing } from './writing.ts';

/** What the service answers: one table for each feature. */
export const features: Endpoints[] = [
  accounts,
  analytics,
  announcementEndpoints,
  applicationEndpoints,
  assetEndpoints,
  attachmentEndpoints,
  captcha,
  chatActions,
  chatSettings,
  cashier,
  chatHistory,
  collections,
  companies,
  companyResumes,
  companyProfile,
  competition,
  defaultAvatars,
  diagnosis,
  employerJobs,
  employerOnboarding,
  faceVerify,
  feedback,
  fillEndpoints,
  interactions,
  interviewEndpoints,
  jobEndpoints,
  jobInsight,
  jobPeers,
  jobPosting,
  memberCentre,
  membershipEndpoints,
  messaging,
  notices,
  orderEndpoints,
  packages,
  pictures,
  push,
  pushSettings,
  receivedApplications,
  recruitmentFigures,
  resumeEndpoints,
  resumeTemplates,
  signIn,
  storage,
  subscriptionEndpoints,
  suggestions,
  talent,
  talentInteractions,
  upgrades,
  webSignIn,
  writing,
];
