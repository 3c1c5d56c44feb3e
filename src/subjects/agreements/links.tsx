/*
 * Links to the two legal documents, for use inside running text such as a consent sentence.
 * Tapping one pushes the document's page over the present one, so what was entered there isn't
 * lost to a navigation.
 */
import type { ComponentChildren } from 'preact';
import { pushPage } from '../../pages/index.ts';
import { PrivacyPolicyPage, UserAgreementPage } from './pages.ts';

const openUserAgreement = () => void pushPage(<UserAgreementPage />);
const openPrivacyPolicy = () => void pushPage(<PrivacyPolicyPage />);

interface LinkProps {
  /**
   * Fills `href`, which makes the anchor a real link that takes the focus; a tap doesn't navigate
   * to it.
   */
  location: string;
  onTap: () => void;
  class?: string;
  children: ComponentChildren;
}

/** Text that can be tapped, in the middle of a sentence; a button would not break with its line. */
export const TextLink = ({ location, onTap, class: classes = '', children }: LinkProps) => (
  <a
    href={location}
    class={`py-4 text-link active:opacity-50 ${classes}`}
    onClick={(event) => {
      // Without this the browser would follow `href` besides running `onTap`.
      event.preventDefault();
      onTap();
    }}
  >
    {children}
  </a>
);

/**
 * `title` replaces the default link text, and the rest is passed on to `TextLink`.
 */
interface DocumentLinkProps {
  title?: string;
  class?: string;
}

export const UserAgreementLink = ({ title = '《用户服务协议》', ...rest }: DocumentLinkProps) => (
  <TextLink {...rest} location="/privacy/agreement" onTap={openUserAgreement}>
    {title}
  </TextLink>
);

export const PrivacyPolicyLink = ({ title = '《岚岫通隐私政策》', ...rest }: DocumentLinkProps) => (
  <TextLink {...rest} location="/privacy/privacy" onTap={openPrivacyPolicy}>
    {title}
  </TextLink>
);
