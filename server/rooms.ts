import { accounts } from './people/accounts.ts';
import { analytics } from './settings/analytics.ts';
import { announcementEndpoints } from './announcements/announcements.ts';
import { applicationEndpoints } from './jobs/applications.ts';
import { assetEndpoints } from './billing/assets.ts';
import { attachmentEndpoints } from './resumes/attachments.ts';
import { captcha } from './people/captcha.ts';
import { cashier } from './billing/cashier.ts';
import { chatHistory } from './chats/chatHistory.ts';
import { chatActions } from './chats/chatActions.ts';
import { chatSettings } from './chats/chatSettings.ts';
import { collections } from './jobs/collections.ts';
import { companies } from './employer/companies.ts';
import { companyResumes } from './employer/companyResumes.ts';
import { companyProfile } from './employer/companyProfile.ts';
import { competition } from './ai/competition.ts';
import { defaultAvatars } from './people/defaultAvatars.ts';
import { diagnosis } from './ai/diagnosis.ts';
import { employerJobs } from './employer/employerJobs.ts';
import { employerOnboarding } from './employer/employerOnboarding.ts';
import type { Endpoints } from './http/endpoints.ts';
import { faceVerify } from './employer/faceVerify.ts';
import { feedback } from './settings/feedback.ts';
import { fillEndpoints } from './resumes/fills.ts';
import { interactions } from './jobs/interactions.ts';
import { interviewEndpoints } from './interviews/interviews.ts';
import { jobInsight } from './jobs/jobInsight.ts';
import { jobPeers } from './jobs/jobPeers.ts';
import { jobPosting } from './employer/jobPosting.ts';
import { jobEndpoints } from './jobs/jobs.ts';
import { memberCentre } from './billing/memberCentre.ts';
import { membershipEndpoints } from './billing/memberships.ts';
import { messaging } from './chats/messaging.ts';
import { notices } from './settings/notices.ts';
import { orderEndpoints } from './billing/orders.ts';
import { packages } from './billing/packages.ts';
import { pictures } from './http/pictures.ts';
import { push } from './settings/push.ts';
import { pushSettings } from './settings/pushSettings.ts';
import { receivedApplications } from './employer/receivedApplications.ts';
import { recruitmentFigures } from './employer/recruitmentFigures.ts';
import { resumeEndpoints } from './resumes/resumes.ts';
import { resumeTemplates } from './resumes/resumeTemplates.ts';
import { signIn } from './people/signIn.ts';
import { storage } from './http/storage.ts';
import { subscriptionEndpoints } from './announcements/subscriptions.ts';
import { suggestions } from './jobs/suggestions.ts';
import { talent } from './employer/recommendedTalents.ts';
import { talentInteractions } from './employer/talentInteractions.ts';
import { upgrades } from './settings/upgrades.ts';
import { webSignIn } from './people/webSignIn.ts';
import { writing } from './ai/writing.ts';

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
