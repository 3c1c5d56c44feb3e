/*
 * Rows for a page of personal details: a tappable frame, the avatar row, and the phone and email
 * rows built on it. The account rows show the stored login rather than the loaded account itself,
 * so mounting them also keeps the loader alive that brings the login up to date.
 */
import type { ComponentChildren } from 'preact';
import { loginUserProvider } from '../../net/index.ts';
import { useHolder, useWatch } from '../../pages/index.ts';
import { Icon } from '../../ui/Icon.tsx';
import { LabeledValueRow } from '../../ui/LabeledValueRow.tsx';
import { Avatar } from '../../ui/NetworkImage.tsx';
import { accountInfoProvider } from './AccountInfoNotifier.ts';

/**
 * What the handler returns, a promise included, is dropped, so a handler has to deal with its own
 * failures.
 */
export const Row = ({ children, onClick }: { children: ComponentChildren; onClick: () => unknown }) => (
  <button
    type="button"
    class="block w-full px-15 py-6 border-b-[0.5px] border-second active:bg-subtle"
    onClick={() => void onClick()}
  >
    {children}
  </button>
);

interface AvatarProps {
  avatar?: string | null;
  name?: string | null;
  onClick: () => unknown;
}

/**
 * An empty name falls back to "我" just as a missing one does.
 */
export const AvatarRow = ({ avatar, name, onClick }: AvatarProps) => (
  <Row onClick={onClick}>
    <span class="py-6 flex items-center text-left">
      <span class="grow font-bold">头像</span>
      <Avatar src={avatar} name={name || '我'} size={60} />
      <Icon name="chevronRight" class="ml-10 text-tertiary" />
    </span>
  </Row>
);

interface AccountProps {
  onMobile: () => unknown;
  onEmail: () => unknown;
}

/** How the account can be reached. */
export function AccountRows({ onMobile, onEmail }: AccountProps) {
  // The stored login follows what this loads.
  useHolder(accountInfoProvider);
  // With nobody signed in both values are undefined.
  const user = useWatch(loginUserProvider, (login) => login.user);
  return (
    <>
      <Row onClick={onMobile}>
        <LabeledValueRow label="手机号" value={user?.mobile} placeholder="请绑定手机号" />
      </Row>
      <Row onClick={onEmail}>
        <LabeledValueRow label="邮箱" value={user?.email} placeholder="请绑定邮箱" />
      </Row>
    </>
  );
}
