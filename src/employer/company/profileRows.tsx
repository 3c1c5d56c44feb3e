import type { ComponentChildren } from 'preact';
import { Icon, type IconName } from '../../ui/Icon.tsx';

export const IncompleteDot = () => (
  <span role="img" aria-label="未完善" class="shrink-0 mx-5 size-6 rounded-full bg-urgent" />
);

/** What was entered, or a mark and the way to enter it. */
export const Entered = ({ value, missing }: { value: ComponentChildren; missing: string }) =>
  value ? (
    <span class="min-w-0 break-words text-14 text-tertiary">{value}</span>
  ) : (
    <>
      <IncompleteDot />
      <span class="shrink-0 text-14">{missing}</span>
    </>
  );

interface Props {
  title: string;
  /** Another mark at the end: a lock for what can't be changed. */
  icon?: IconName;
  /** Without it there is nothing behind the row. */
  onClick?: () => unknown;
  children: ComponentChildren;
}

export function ProfileRow({ title, icon = 'chevronRight', onClick, children }: Props) {
  const Row = onClick ? 'button' : 'div';
  return (
    <Row
      {...(onClick && { type: 'button', onClick: () => void onClick() })}
      class={`w-full min-h-50 py-15 flex items-center text-left ${onClick ? 'active:opacity-60' : ''}`}
    >
      <span class="shrink-0 text-15">{title}</span>
      <span class="grow min-w-0 pl-20 flex items-center justify-end text-right">{children}</span>
      {onClick ? <Icon name={icon} class="ml-5 text-tertiary" /> : <span class="ml-5 w-20" />}
    </Row>
  );
}
