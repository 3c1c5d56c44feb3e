/*
 * Shows one form for changing either the email or the mobile number of an account, driven by a
 * `Kind` object that holds the words, checks and calls of each. The person types an account,
 * requests a code for it, types that code and saves. Both fields are local state, while the
 * current value comes from the watched login user. Saving goes through the account notifier, and
 * the page closes only when that succeeded.
 */
import { useState } from 'preact/hooks';
import { loginUserProvider } from '../net/index.ts';
import { useHolder, useRoute, useWatch } from '../pages/index.ts';
import type { LoginResult } from '../records/account.ts';
import { type AccountInfoNotifier, accountInfoProvider } from '../subjects/account/AccountInfoNotifier.ts';
import { useOneAtATime } from '../ui/oneAtATime.ts';
import { Page } from '../ui/Page.tsx';
import { PrimaryButtonBar } from '../ui/PrimaryButtonBar.tsx';
import { perform } from '../ui/perform.ts';
import { TextField, type TextFieldProps } from '../ui/TextField.tsx';
import { showToast } from '../ui/toast.tsx';
import { BusyLabel } from './BusyLabel.tsx';
import { useCodeRequest } from './useCodeRequest.ts';
import { useCountdown } from './useCountdown.ts';
import { isValidEmail, isValidMobile } from './validation.ts';

/**
 * In seconds, as the `s` in the button's label tells the person.
 */
const RESEND_AFTER = 60;

/**
 * Whatever differs between the two pages belongs here; the component itself never asks which of
 * them it is.
 */
interface Kind {
  title: string;
  explanation: string;
  /**
   * Null, undefined and an empty string all end up as 未绑定 on the page, so a user who isn't loaded
   * needs no case of their own.
   */
  current: (user: LoginResult | null) => string | null | undefined;
  currentLabel: string;
  /** Stands before the field. */
  name: string;
  /**
   * Used twice: as the hint in the empty field and as the toast when the person goes on without
   * filling it.
   */
  missing: string;
  field: Pick<TextFieldProps, 'type' | 'inputMode' | 'autoComplete'>;
  isValid: (account: string) => boolean;
  malformed: string;
  /**
   * Takes the notifier as an argument because the kinds are module constants, and hooks such as
   * `useHolder` work only inside a component.
   */
  bind: (holder: AccountInfoNotifier, account: string, code: string) => Promise<void>;
  done: string;
}

/** Gives the account another address or number to sign in with; a code proves that it is the person's own. */
function ChangeAccountPage({ kind }: { kind: Kind }) {
  const route = useRoute();
  const accountInfo = useHolder(accountInfoProvider);
  const current = useWatch(loginUserProvider, ({ user }) => kind.current(user));
  const [account, setAccount] = useState('');
  const [code, setCode] = useState('');
  const [countdown, startCountdown] = useCountdown(RESEND_AFTER);
  const [requestCode, isSending] = useCodeRequest('正在发送验证码');

  // The cheap checks come first, so nothing is requested for an empty or malformed account. The
  // countdown starts only after `requestCode` reports success; after a refusal the label keeps
  // offering a code.
  const [sendCode] = useOneAtATime(async () => {
    if (!account) return showToast(kind.missing);
    if (!kind.isValid(account)) return showToast(kind.malformed);
    if (!(await requestCode(account))) return;
    showToast('验证码发送成功');
    startCountdown();
  });

  // A falsy result from `perform` leaves the page open with both fields as typed, so the person
  // can correct the code and save again.
  const save = async () => {
    if (!account) return showToast(kind.missing);
    if (!code) return showToast('请输入验证码');
    const words = { running: '', done: kind.done, tell: showToast };
    if (await perform(() => kind.bind(accountInfo, account, code), words)) route.close();
  };

  // `whitespace-pre-line` is what makes the two line breaks before the current value visible. The
  // button reads 60s后重新获取 while `countdown` is 60, and 获取验证码 again once it drops below 1.
  return (
    <Page title={kind.title} bottom={<PrimaryButtonBar caption="保存" onClick={save} />}>
      <div class="px-15 pt-10 pb-20">
        <p class="text-13 leading-[1.6] text-secondary whitespace-pre-line">
          {kind.explanation}
          {`\n\n${kind.currentLabel}${current || '未绑定'}`}
        </p>
        <TextField
          class="mt-20"
          label={kind.name}
          hint={kind.missing}
          value={account}
          onChange={setAccount}
          {...kind.field}
          leading={<FieldName text={kind.name} />}
        />
        <TextField
          class="mt-10"
          label="验证码"
          hint="请输入验证码"
          value={code}
          onChange={setCode}
          inputMode="numeric"
          autoComplete="one-time-code"
          clearable={false}
          leading={<FieldName text="验证码" />}
          trailing={
            <button
              type="button"
              class="shrink-0 min-h-44 pl-10 flex items-center gap-6 text-right tabular-nums text-link active:opacity-60"
              onClick={() => sendCode()}
            >
              <BusyLabel text={countdown < 1 ? '获取验证码' : `${countdown}s后重新获取 `} busy={isSending} />
            </button>
          }
        />
      </div>
    </Page>
  );
}

/**
 * Hidden from screen readers because the field's `label` already says the same text. The fixed
 * width makes the inputs of both rows begin at the same place.
 */
const FieldName = ({ text }: { text: string }) => (
  <span aria-hidden="true" class="shrink-0 w-60">
    {text}
  </span>
);

const email: Kind = {
  title: '邮箱绑定',
  explanation: '邮箱绑定之后，您可以使用绑定的邮箱登录岚岫通平台。同时可以通过邮箱接收通知。一个邮箱只能绑定一个账号',
  current: (user) => user?.email,
  currentLabel: '当前邮箱: ',
  name: '邮箱',
  missing: '请输入邮箱',
  field: { inputMode: 'email', autoComplete: 'email' },
  isValid: isValidEmail,
  malformed: '请输入正确的邮箱',
  // Called on `holder` itself, so the method keeps its `this`; handing over the bare method would
  // lose it.
  bind: (holder, account, code) => holder.bindEmail(account, code),
  done: '邮箱修改成功',
};

const mobile: Kind = {
  title: '修改手机号',
  explanation:
    '手机号绑定之后，您可以使用绑定的手机号登录岚岫通招聘平台。同时可以通过手机号接收通知。一个手机号只能绑定一个账号',
  current: (user) => user?.mobile,
  currentLabel: '当前手机号: ',
  name: '手机号',
  missing: '请输入手机号',
  field: { type: 'tel', autoComplete: 'tel-national' },
  isValid: isValidMobile,
  malformed: '请输入正确的手机号码',
  bind: (holder, account, code) => holder.bindMobile(account, code),
  done: '手机号修改成功',
};

export const ChangeEmailPage = () => <ChangeAccountPage kind={email} />;
export const ChangeMobilePage = () => <ChangeAccountPage kind={mobile} />;
