/*
 * Supplies the shared pieces of the membership pages: buttons, messages, a spinner and a card for
 * sections. failureMessage connects errors with the messages: it returns message, label and
 * onClick, which can be spread into either message view. An error that needs a login leads to the
 * login page; others show their text and offer the given retry.
 */
import type { ComponentChildren } from 'preact';
import { errorText, needsLogin } from '../../net/index.ts';
import { pushLocation } from '../../pages/index.ts';
import { ActivitySpinner } from '../../ui/Spinner.tsx';

/**
 * The views drop the result of onClick, so an async handler must catch its own errors, or they end
 * as unhandled rejections.
 */
interface ButtonProps {
  label: string;
  onClick: () => unknown;
  /**
   * Left out, the button is filled with gold.
   */
  outlined?: boolean;
}

/**
 * The two looks exclude each other; size and shape are common, so both kinds can stand side by
 * side.
 */
export const GoldPillButton = ({ label, onClick, outlined }: ButtonProps) => (
  <button
    type="button"
    class={`min-h-44 px-24 rounded-22 text-14 font-bold active:opacity-80 ${
      outlined ? 'border border-gilt/60 text-gilt-soft' : 'gilded'
    }`}
    onClick={() => void onClick()}
  >
    {label}
  </button>
);

/** For a page without its content: what is the matter, and what helps. */
export const MembershipMessageView = ({ message, ...button }: { message: string } & ButtonProps) => (
  <div role="alert" class="h-full px-30 flex flex-col items-center justify-center gap-20 text-center">
    <p class="text-15 text-white/85 text-balance">{message}</p>
    <GoldPillButton {...button} />
  </div>
);

/** What both say of a failure, and what helps against it. */
export const failureMessage = (error: unknown, otherwise: string, retry: () => unknown) =>
  needsLogin(error)
    ? { message: '登录已失效，请重新登录', label: '去登录', onClick: () => pushLocation('/login') }
    : { message: errorText(error, otherwise), label: '重新加载', onClick: retry };

/** The same in a part of a page. */
export const CenteredActionMessage = ({ message, label, onClick }: { message: string } & ButtonProps) => (
  <div role="alert" class="min-h-160 px-20 flex flex-col items-center justify-center gap-12 text-center text-13">
    <p class="text-secondary text-balance">{message}</p>
    <button
      type="button"
      class="min-h-44 px-24 rounded-22 bg-navy font-semibold text-white active:opacity-80"
      onClick={() => void onClick()}
    >
      {label}
    </button>
  </div>
);

/**
 * The prop is renamed because class is a reserved word. A given class replaces h-full instead of
 * joining it, so a caller within a page has to set a height of its own.
 */
export const GoldLoadingView = ({ class: classes = 'h-full' }: { class?: string }) => (
  <div class={`loading-view grid place-items-center text-gilt ${classes}`}>
    <ActivitySpinner size={30} />
  </div>
);

/** A group of what belongs together, on the blue. */
export const VipSectionCard = ({ children, class: classes = '' }: { children: ComponentChildren; class?: string }) => (
  <section class={`mx-14 my-14 rounded-16 bg-subtle shadow-[0_-4px_12px_rgb(0_0_0/0.08)] ${classes}`}>
    {children}
  </section>
);
