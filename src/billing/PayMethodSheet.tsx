/*
 * Settles which channel a payment takes. On the Huawei channel the answer is iap without a sheet;
 * elsewhere a sheet offers WeChat and Alipay, and its close function carries the choice back to
 * whoever awaits choosePayMethod.
 */
import { isHuaweiChannel } from '../platform/AppChannel.ts';
import { Icon } from '../ui/Icon.tsx';
import type { Close } from '../ui/layer.tsx';
import { showModalSheet } from '../ui/sheet.tsx';
import type { PayChannel } from './types.ts';

const row = 'w-full min-h-56 px-20 flex items-center gap-12 text-16 active:bg-subtle';

/**
 * The cancel row closes without a value, unlike the two channels, so callers must check for null
 * before they start a payment.
 */
const PayMethodSheet = ({ close }: { close: Close<PayChannel> }) => (
  <div class="pb-8">
    <h2 class="py-16 text-center text-16 font-semibold">选择支付方式</h2>
    <button type="button" class={row} onClick={() => close('wechat')}>
      <Icon name="wechat" size={24} class="text-[#07c160]" />
      微信支付
    </button>
    <button type="button" class={row} onClick={() => close('alipay')}>
      <Icon name="alipay" size={24} class="text-[#1677ff]" />
      支付宝支付
    </button>
    <button type="button" class="sheet-row border-t border-second text-secondary" onClick={() => close()}>
      取消
    </button>
  </div>
);

/** Where there is only one way to pay nobody is asked. Null: the person doesn't want to pay after all. */
export const choosePayMethod = async (): Promise<PayChannel | null> =>
  isHuaweiChannel()
    ? 'iap'
    : showModalSheet<PayChannel>((close) => <PayMethodSheet close={close} />, {
        label: '选择支付方式',
        class: 'rounded-t-20 bg-surface',
      });
