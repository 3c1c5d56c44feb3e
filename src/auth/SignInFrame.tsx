/*
 * Lays out a sign-in page: title and subtitle at the top, the page's own fields below them, and
 * other ways to sign in with the footer links at the bottom. WechatWay and HuaweiWay are the round
 * buttons that pages pass in as otherWays, and both are drawn by Way.
 */
import type { ComponentChildren } from 'preact';
import { Icon } from '../ui/Icon.tsx';
import { Page } from '../ui/Page.tsx';
import { LoginFooterLinks } from './loginHelp.tsx';

/**
 * A false otherWays drops the whole section with its heading, so a page can pass a condition such
 * as wechat.installed && directly.
 */
interface Props {
  title: string;
  subtitle: string;
  children: ComponentChildren;
  /** Other apps that can say who somebody is. */
  otherWays?: ComponentChildren;
}

/** What both sign-in pages share. They have no title bar: nothing lies below them, and the back key leaves the app. */
export const SignInFrame = ({ title, subtitle, children, otherWays }: Props) => (
  <Page bar={null}>
    <div class="min-h-full pt-safe flex flex-col">
      <div class="px-15 pt-50 [@media(max-height:480px)]:pt-16">
        <h1 class="text-20 font-semibold leading-[1.3]">{title}</h1>
        <p class="mt-8 text-13 leading-[1.4] text-secondary">{subtitle}</p>
      </div>
      {children}
      <div class="mt-auto pt-30 pb-30">
        {otherWays && (
          <section class="mb-30 flex flex-col items-center gap-10">
            <h2 class="text-14 text-tertiary">其他登录方式</h2>
            <div class="flex gap-20">{otherWays}</div>
          </section>
        )}
        <LoginFooterLinks />
      </div>
    </div>
  </Page>
);

interface WayProps {
  label: string;
  colour: string;
  children: ComponentChildren;
  onClick: () => unknown;
}

/**
 * Whatever onClick gives back is dropped, promises included, so a handler has to deal with its own
 * failures. The label is the button's only name for a screen reader, as the content is just an
 * icon.
 */
const Way = ({ label, colour, children, onClick }: WayProps) => (
  <button
    type="button"
    aria-label={label}
    class="size-44 rounded-full grid place-items-center text-white active:opacity-60"
    style={{ background: colour }}
    onClick={() => void onClick()}
  >
    {children}
  </button>
);

/**
 * Label, colour and icon are fixed here, so a page has only the action to give.
 */
export const WechatWay = ({ onClick }: Pick<WayProps, 'onClick'>) => (
  <Way label="微信登录" colour="#07c160" onClick={onClick}>
    <Icon name="wechat" size={26} />
  </Way>
);

export const HuaweiWay = ({ onClick }: Pick<WayProps, 'onClick'>) => (
  <Way label="华为账号登录" colour="#ce0e2d" onClick={onClick}>
    <Icon name="user" size={24} />
  </Way>
);
