import type { ComponentChildren } from 'preact';
import { pushPage } from '../../pages/index.ts';
import { PrivacyPolicyPage, UserAgreementPage } from '../../ui/pages.ts';

interface Props {
  class?: string;
}

interface LinkProps extends Props {
  location: string;
  onTap: () => void;
  children: ComponentChildren;
}

/** Text that can be tapped, in the middle of a sentence; a button would not break with its line. */
export const TextLink = ({ class: classes = '', location, onTap, children }: LinkProps) => (
  <a
    href={location}
    class={`text-brand dark:text-brand-400 active:opacity-50 ${classes}`}
    onClick={(event) => {
      event.preventDefault();
      onTap();
    }}
  >
    {children}
  </a>
);

export const UserAgreementLink = (props: Props) => (
  <TextLink {...props} location="/privacy/agreement" onTap={() => void pushPage(<UserAgreementPage />)}>
    《用户服务协议》
  </TextLink>
);

export const PrivacyPolicyLink = (props: Props) => (
  <TextLink {...props} location="/privacy/privacy" onTap={() => void pushPage(<PrivacyPolicyPage />)}>
    《岚岫通隐私政策》
  </TextLink>
);
