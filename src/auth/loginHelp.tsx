/*
 * Offers ways out to people who are stuck at signing in: help with codes, the hotline, the
 * licences and the password page. The two exported rows hold the buttons. Three of these open a
 * bottom sheet through one shared helper, which takes a title and ready-made content; the fourth
 * goes to another location instead.
 */
import type { ComponentChildren } from 'preact';
import { goToLocation, pushPage } from '../pages/index.ts';
import { config } from '../platform/config.ts';
import { licences } from '../settings/pages.ts';
import { showModalSheet } from '../ui/sheet.tsx';

/**
 * The title is both the visible heading and the label handed to the sheet. `titleStyle` replaces
 * the default classes as a whole, so a caller that passes only a size also drops the bold weight.
 */
const showHelpSheet = (title: string, content: ComponentChildren, titleStyle = 'text-18 font-semibold') =>
  showModalSheet(
    () => (
      <div class="min-h-140 px-15 py-20 flex flex-col gap-10 text-13 leading-[1.4]">
        <h2 class={`leading-[1.3] ${titleStyle}`}>{title}</h2>
        {content}
      </div>
    ),
    { label: title, class: 'rounded-t-8 bg-surface' },
  );

/**
 * `select-text` lets the person mark the number and copy it.
 */
const PhoneNumber = ({ children }: { children: string }) => <p class="text-16 font-medium select-text">{children}</p>;

/**
 * Passes its own title style, which makes this longer question smaller and lighter than the other
 * headings.
 */
const showCodeHelp = () =>
  showHelpSheet(
    '手机或邮箱收不到验证码？',
    <>
      <p>联系客服</p>
      <PhoneNumber>{config.serviceMobile}</PhoneNumber>
    </>,
    'text-14',
  );

const showHotline = () =>
  showHelpSheet(
    '服务热线',
    <>
      <p>客服电话（工作日09:00 - 18:30）</p>
      <PhoneNumber>{config.serviceHotline}</PhoneNumber>
    </>,
  );

/**
 * Titles serve as keys here, so no two licences may share one.
 */
const showLicences = () =>
  showHelpSheet(
    '资质证照',
    <div class="flex flex-wrap items-center gap-x-10">
      {licences.map(({ title, Page }) => (
        <button key={title} type="button" class="min-h-44 text-12 text-link" onClick={() => void pushPage(<Page />)}>
          {title}
        </button>
      ))}
      <span>{config.icpRecord}</span>
    </div>,
  );

/** For those whom no code reaches. */
export const LoginHelpRow = () => (
  <div class="px-15 flex justify-between text-13 leading-[1.4]">
    <button type="button" class="min-h-44" onClick={() => void showCodeHelp()}>
      接受不到验证码？
    </button>
    <button type="button" class="min-h-44 text-link" onClick={() => goToLocation('/password_login')}>
      账号密码登录
    </button>
  </div>
);

export const LoginFooterLinks = () => (
  <footer class="flex justify-center gap-20 text-13 text-secondary">
    <button type="button" class="min-h-44" onClick={() => void showHotline()}>
      服务热线
    </button>
    <button type="button" class="min-h-44" onClick={() => void showLicences()}>
      资质证照
    </button>
  </footer>
);
