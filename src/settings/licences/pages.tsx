/*
 * Shows the scans of the three licences, each as a page of its own. They differ only in title and
 * picture, and the title also serves as the picture's alternative text.
 */
import { Page } from '../../ui/Page.tsx';
import business from './business.svg';
import humanResources from './humanResources.svg';
import telecom from './telecom.svg';

const LicencePage = ({ title, scan }: { title: string; scan: string }) => (
  <Page title={title} background="subtle">
    <img src={scan} alt={title} class="w-full" />
  </Page>
);

export const BusinessLicencePage = () => <LicencePage title="营业执照" scan={business} />;
export const HrServiceLicencePage = () => <LicencePage title="人力资源许可证" scan={humanResources} />;
export const TelecomLicencePage = () => <LicencePage title="增值电信业务经营许可证" scan={telecom} />;
