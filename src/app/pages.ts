import { page } from '../pages/index.ts';
import type { LocationPageProps } from './locationPages.tsx';

export const RegisterShellPage = page(async () => (await import('./roles/RegisterShellPage.tsx')).RegisterShellPage);
export const LaunchPrivacyPage = page(async () => (await import('./consent/LaunchPrivacyPage.tsx')).LaunchPrivacyPage);
export const RoleChoicePage = page(async () => (await import('./roles/RoleChoicePage.tsx')).RoleChoicePage);
export const SwitchRolePage = page(async () => (await import('./roles/SwitchRolePage.tsx')).SwitchRolePage);
export const GuestIntentionPage = page(async () => (await import('./guest/GuestIntentionPage.tsx')).GuestIntentionPage);
export const CandidateMainShell = page(
  async () => (await import('./shells/CandidateMainShell.tsx')).CandidateMainShell,
);
export const EmployerMainShell = page(async () => (await import('./shells/EmployerMainShell.tsx')).EmployerMainShell);
/** The pages of all locations but the homes: their list names every room, so it comes when the first jobs are there. */
export const LocationPage = page<LocationPageProps>(async () => (await import('./locationPages.tsx')).LocationPage);
