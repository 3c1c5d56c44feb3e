/*
 * Takes the code that was sent to an account and hands it to the caller's onSubmit, showing
 * whatever that throws. Filling in the last digit and pressing the button lead to the same guarded
 * submit. A new code can be requested once the countdown has run out, and a successful request
 * starts the countdown again.
 */
import { useState } from 'preact/hooks';
import { useSetUp } from '../pages/index.ts';
import { useOneAtATime } from '../ui/oneAtATime.ts';
import { Page } from '../ui/Page.tsx';
import { PrimaryButtonBar } from '../ui/PrimaryButtonBar.tsx';
import { showCenterToast, showToast } from '../ui/toast.tsx';
import { BusyLabel } from './BusyLabel.tsx';
import { LoginHelpRow } from './loginHelp.tsx';
import { showFailure } from './signIn.ts';
import { useCodeRequest } from './useCodeRequest.ts';
import { useCountdown } from './useCountdown.ts';
import { CODE_LENGTH, VerificationCodeInput } from './VerificationCodeInput.tsx';

/**
 * In seconds, as the countdown shows them.
 */
const RESEND_AFTER = 120;

interface Props {
  /** The number or address that the code has just gone to. */
  account: string;
  /** What it throws is shown. */
  onSubmit: (code: string) => Promise<void>;
  /** Softer texts and lighter digits. */
  soft?: boolean;
}

/** Where a code is typed, whatever it then opens. */
export function CodeEntryPage({ account, onSubmit, soft = false }: Props) {
  const [code, setCode] = useState('');
  const [countdown, startCountdown] = useCountdown(RESEND_AFTER);
  // Starts on opening, because a code has already gone out by then.
  useSetUp(startCountdown);
  const [requestCode, isSending] = useCodeRequest();
  const tone = soft ? 'text-tertiary' : 'text-primary';

  // The last digit submits by itself, and whoever then presses the button must not use the code twice.
  const [submitCode, isSubmitting] = useOneAtATime(async (entered: string) => {
    // The button stays usable with digits missing, so a short code is turned away here. The code
    // comes as an argument since the state of this render may still lack the digit just typed.
    if (entered.length < CODE_LENGTH) return showCenterToast('请输入完整验证码');
    // Caught here, so the guarded action ends normally and the person can try again with the
    // digits still in place.
    await onSubmit(entered).catch(showFailure);
  });
  const [resendCode] = useOneAtATime(async () => {
    // A request that fails or is given up leaves the countdown at zero, and with it the button for
    // another try.
    if (!(await requestCode(account))) return;
    showToast('短信发送成功');
    startCountdown();
  });

  return (
    <Page>
      <div class="px-15 pt-10">
        <h1 class="text-20 font-semibold leading-[1.3]">输入短信验证码</h1>
        <p class={`mt-10 text-13 leading-[1.4] break-words ${tone}`}>已向您的手机尾号{account}发送验证码</p>
        <div class="mt-30">
          <VerificationCodeInput
            code={code}
            onChange={setCode}
            onCompleted={submitCode}
            digitWeight={soft ? 400 : 600}
          />
        </div>
        <div class="mt-10 h-44 flex items-center text-13 leading-[1.4]">
          {countdown > 0 ? (
            <span class={`tabular-nums ${tone}`}>{countdown}s后重新获取</span>
          ) : (
            <button type="button" class="h-44 flex items-center gap-6 text-link" onClick={() => resendCode()}>
              <BusyLabel text="重新获取验证码" busy={isSending} />
            </button>
          )}
        </div>
      </div>
      <PrimaryButtonBar caption={<BusyLabel text="下一步" busy={isSubmitting} />} onClick={() => submitCode(code)} />
      <LoginHelpRow />
    </Page>
  );
}
