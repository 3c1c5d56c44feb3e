/*
 * Asks for a phone number, has a code sent to it and then opens the page that the caller supplies
 * for typing that code. The binding itself is left to that page, so this one serves different
 * kinds of account. A press passes three gates in order: the number, the agreement and the code
 * request; whichever fails ends it there.
 */
import type { VNode } from 'preact';
import { useState } from 'preact/hooks';
import { pushPage } from '../pages/index.ts';
import { Page } from '../ui/Page.tsx';
import { PrimaryButtonBar } from '../ui/PrimaryButtonBar.tsx';
import { TextField } from '../ui/TextField.tsx';
import { showToast } from '../ui/toast.tsx';
import { AgreementRow, useAgreement } from './agreement.tsx';
import { BusyLabel } from './BusyLabel.tsx';
import { useCodeRequest } from './useCodeRequest.ts';
import { isMobileOrEmail, isValidMobile } from './validation.ts';

interface Props {
  /** Where the code for this number is typed. */
  codePage: (mobile: string) => VNode;
  privacyTitle?: string;
  /** The space above and below the agreement. */
  spaces: [above: number, below: number];
}

/** The first sign-in with an account of another app asks for a number: it can sign in by itself from then on. */
export function BindMobilePage({ codePage, privacyTitle, spaces: [above, below] }: Props) {
  const [requestCode, isSending] = useCodeRequest();
  const agreement = useAgreement({ isKept: false });
  const [phoneText, setPhoneText] = useState('');

  // Decides just whether the button can be pressed; the stricter check for a mobile number comes
  // on the press, with a toast that explains the refusal.
  const canSubmitBindNumber = isMobileOrEmail(phoneText);

  const onBindPressed = async () => {
    // The code request and the code page get this same number, even if the field is edited while
    // the answers are awaited.
    const mobile = phoneText;
    if (!isValidMobile(mobile)) return showToast('请填写正确手机号码');
    // The order matters: no message goes out before the agreement is accepted.
    if (!(await agreement.ask()) || !(await requestCode(mobile))) return;
    showToast('短信发送成功');
    // Not awaited, so the press handler ends without waiting for the code page to close.
    void pushPage(codePage(mobile));
  };

  return (
    <Page>
      <div class="px-15 pt-10">
        <h1 class="text-22 font-semibold leading-[1.3]">绑定手机号</h1>
        <p class="mt-10 text-14 leading-[1.4] text-tertiary">首次登录需绑定手机号码，后续可用该手机号直接登录</p>
        <TextField
          class="mt-20 [&_input]:text-16 [&_input]:font-semibold"
          label="手机号码"
          hint="请输入手机号码"
          value={phoneText}
          onChange={setPhoneText}
          type="tel"
          autoComplete="tel-national"
          focusOnOpen
        />
        <div style={{ marginTop: above, marginBottom: below }}>
          <AgreementRow agreement={agreement} privacyTitle={privacyTitle} />
        </div>
      </div>
      <PrimaryButtonBar
        caption={<BusyLabel text="同意协议并绑定" busy={isSending} />}
        onClick={canSubmitBindNumber ? onBindPressed : null}
      />
    </Page>
  );
}
