/*
 * Keeps the consent that a sign-in screen needs, and draws the row where it is given. The screen
 * calls the hook once and hands its whole result to the row, so the check box, the sentence beside
 * it and `ask` share one state. `ask` resolves to true at once when the box is ticked; otherwise
 * the dialog decides, and a yes there ticks the box as well.
 */
import { useState } from 'preact/hooks';
import { AppStorage } from '../platform/AppStorage.ts';
import { PrivacyPolicyLink, UserAgreementLink } from '../subjects/agreements/links.tsx';
import { confirmed } from '../ui/dialog.tsx';
import { Icon } from '../ui/Icon.tsx';

/** True when the person agrees; the documents open above the question. */
const showLoginAgreementDialog = (): Promise<boolean> =>
  confirmed({
    content: (
      <p class="text-14 leading-[1.6]">
        请阅读并同意
        <UserAgreementLink title="《岚岫通用户协议》" />及
        <PrivacyPolicyLink title="《隐私政策》" />
        ，允许岚岫通统一管理本人账号信息
      </p>
    ),
    cancelText: '拒绝',
    confirmText: '同意',
  });

/** The check box of one sign-in screen. `ask` asks whoever hasn't ticked it, and ticks it for them. */
export function useAgreement({ isKept = true } = {}) {
  const [agreed, setAgreed] = useState(false);
  const ask = async (): Promise<boolean> => {
    if (agreed) return true;
    if (!(await showLoginAgreementDialog())) return false;
    // `agreed` in this closure stays false until the next render, so the answer comes from the
    // `return true` below and not from the state.
    setAgreed(true);
    // Not awaited: the caller gets its answer without waiting for the storage.
    if (isKept) void AppStorage.setBool('agreeLicense', true);
    return true;
  };
  return { agreed, setAgreed, ask };
}

interface RowProps {
  agreement: ReturnType<typeof useAgreement>;
  privacyTitle?: string;
}

/**
 * The real input is visually hidden but keeps keyboard focus and its spoken name. The round span
 * has to stay a later sibling of it, because the `peer-*` classes style only what follows. Equal
 * negative margin and padding on the label widen the tap area without moving the layout.
 */
export const AgreementRow = ({ agreement, privacyTitle = '《岚岫通隐私政策》' }: RowProps) => (
  <div class="flex items-start text-13 leading-[28px] text-secondary">
    <label class="shrink-0 -m-13 p-13">
      <input
        type="checkbox"
        class="peer sr-only"
        aria-label="我已认真阅读、理解并同意"
        checked={agreement.agreed}
        onChange={(event) => agreement.setAgreed(event.currentTarget.checked)}
      />
      <span class="size-18 mt-5 grid place-items-center rounded-full border border-brand text-transparent peer-checked:bg-brand peer-checked:text-on-brand peer-focus-visible:outline-2 peer-focus-visible:outline-brand-400">
        <Icon name="check" size={12} strokeWidth={3} />
      </span>
    </label>
    <p class="pl-5">
      <span onClick={() => agreement.setAgreed(!agreement.agreed)}>我已认真阅读、理解并同意</span>
      <UserAgreementLink class="py-6 text-12" title="《岚岫通用户协议》" />
      及
      <PrivacyPolicyLink class="py-6 text-12" title={privacyTitle} />
    </p>
  </div>
);
