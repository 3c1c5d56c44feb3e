import { plainPage } from '../ui/PlainPage.tsx';

export const RegisterShellPage = plainPage('RegisterShellPage');
export const LaunchPrivacyPage = plainPage('LaunchPrivacyPage');
export const RoleChoicePage = plainPage<{ fromPrivacyAgree: boolean }>('RoleChoicePage');
export const SwitchRolePage = plainPage('SwitchRolePage');
export const GuestIntentionPage = plainPage('GuestIntentionPage');
export const CandidateMainShell = plainPage('CandidateMainShell');
export const EmployerMainShell = plainPage('EmployerMainShell');
