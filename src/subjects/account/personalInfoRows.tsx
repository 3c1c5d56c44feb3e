import type { ComponentChildren } from 'preact';
import { Icon } from '../../ui/Icon.tsx';
import { LabeledValueRow } from '../../ui/LabeledValueRow.tsx';
import { Avatar } from '../../ui/NetworkImage.tsx';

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
  user?: { mobile: string | null; email: string | null } | null;
  onMobile: () => unknown;
  onEmail: () => unknown;
}

/** How the account can be reached. */
export const AccountRows = ({ user, onMobile, onEmail }: AccountProps) => (
  <>
    <Row onClick={onMobile}>
      <LabeledValueRow label="手机号" value={user?.mobile} placeholder="请绑定手机号" />
    </Row>
    <Row onClick={onEmail}>
      <LabeledValueRow label="邮箱" value={user?.email} placeholder="请绑定邮箱" />
    </Row>
  </>
);
