/*
 * Shows the user agreement with wider line spacing.
 */
import { DocumentPage } from './DocumentPage.tsx';
import userAgreement from './userAgreement.md?raw';

export const UserAgreementPage = () => <DocumentPage title="岚岫通用户协议" text={userAgreement} airy />;
