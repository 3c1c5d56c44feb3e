/*
 * Shows the kesto balance and lets the recruiter pay for more. Balance, presets and status come
 * from employerRechargeProvider, while the chosen amount and channel live in the page. pay hands
 * both to recharge together with the page's payment service, then calls look. Besides that, settle
 * asks the service for earlier purchases when the page is set up and when the app is resumed, and
 * loads again if there were some.
 */
import { useMemo, useState } from 'preact/hooks';
import { pushPage, useHolder, useResumed, useSetUp, useShownAgain, useWatch } from '../pages/index.ts';
import { config } from '../platform/config.ts';
import { PageStatus } from '../state/index.ts';
import { ValueAddedAgreementPage } from '../subjects/agreements/pages.ts';
import { Icon, type IconName } from '../ui/Icon.tsx';
import { Page } from '../ui/Page.tsx';
import { PageStateView } from '../ui/PageStateView.tsx';
import { PrimaryButtonBar } from '../ui/PrimaryButtonBar.tsx';
import { perform } from '../ui/perform.ts';
import { dialPhoneNumber } from '../ui/phoneCall.tsx';
import { RefreshScrollView } from '../ui/RefreshScrollView.tsx';
import { showToast } from '../ui/toast.tsx';
import { employerRechargeProvider } from './EmployerRechargeNotifier.ts';
import { KestoLedgerPage } from './KestoLedgerPage.tsx';
import { isPaying } from './onePayment.ts';
import { PaymentService } from './PaymentService.ts';
import type { PayChannel } from './types.ts';
import type { RechargePreset } from './walletRecords.ts';

/**
 * The Record type demands an entry for each PayChannel; which of them the page offers is decided
 * by service.supportedChannels.
 */
const channels: Record<PayChannel, { label: string; icon: IconName; colour: string }> = {
  wechat: { label: '微信支付', icon: 'wechat', colour: 'text-[#07c160]' },
  alipay: { label: '支付宝支付', icon: 'alipay', colour: 'text-[#1677ff]' },
  iap: { label: '华为应用内支付', icon: 'card', colour: 'text-[#c7000b]' },
};

/** The recruiter's kesto: how much there is, and more of it. */
export function WalletPage() {
  const { load, look, recharge } = useHolder(employerRechargeProvider);
  const { balance, presets, status, error } = useWatch(employerRechargeProvider);
  // Made once for the life of the page, so init, recover, recharge and look all work with the same
  // gateway.
  const service = useMemo(() => PaymentService.createForEmployer(), []);
  // Starts on the first supported channel, which is wechat for WechatAlipayGateway. If there were
  // none, it would be undefined and the pay button would have no handler.
  const [channel, choose] = useState<PayChannel | undefined>(service.supportedChannels[0]);
  // 0 means that nothing is chosen yet. The amount is kept rather than the preset, so two presets
  // of the same amount would both look selected, and a preset without an amount puts this back to
  // 0.
  const [amount, setAmount] = useState(0);
  const settle = async () => {
    // The running payment is asked about first, so recover isn't called in the middle of one. An
    // empty list ends this silently, which is always the case with WechatAlipayGateway.
    if (isPaying() || (await service.recover()).length === 0) return;
    showToast('上次的充值已到账');
    await load();
  };
  useSetUp(() => {
    // Not awaited, and its failure is swallowed: the balance can be shown without a payment app,
    // and paying reports its own errors.
    void service.init().catch(() => {});
    void settle();
  });
  useShownAgain(() => void load());
  // Whoever comes back may have paid meanwhile.
  useResumed(() => {
    void settle();
    // During a payment look gets no service, so it can't use the gateway that pay is still busy
    // with.
    void look(isPaying() ? undefined : service);
  });

  // look is awaited within the same action, so the action isn't over until it has finished; if
  // recharge throws, look is skipped and the error goes to perform.
  const pay = (by: PayChannel) =>
    perform(
      async () => {
        showToast(await recharge(service, amount, by));
        await look();
      },
      { running: '请求支付中...', tell: (text) => showToast(text, 4000) },
    );

  // The pay button has a handler only when the status is dataFetchState, the amount is at least 1
  // and a channel is chosen. With the initial amount of 0 it therefore stays off until a preset is
  // tapped.
  return (
    <Page
      title="我的钱包"
      bottom={
        <PrimaryButtonBar
          caption={channel ? `立即支付（${channels[channel].label}）` : '立即支付'}
          onClick={status === PageStatus.dataFetchState && amount >= 1 && channel ? () => pay(channel) : null}
        />
      }
    >
      <PageStateView status={status} error={error} onRetry={load} of={balance}>
        {(kesto) => (
          <RefreshScrollView onRefresh={load} class="px-20">
            <BalanceCard balance={kesto} />
            <h2 class="mt-24 mb-16 text-16 font-semibold">岫贝充值</h2>
            <div class="grid grid-cols-3 gap-10">
              {presets.map((preset, index) => (
                <PresetTile
                  key={preset.preset_id ?? index}
                  preset={preset}
                  selected={amount > 0 && preset.amount === amount}
                  onClick={() => setAmount(preset.amount ?? 0)}
                />
              ))}
            </div>
            <h2 class="mt-24 mb-12 text-16 font-semibold">支付方式</h2>
            <div class="rounded-12 border border-second divide-y divide-second">
              {service.supportedChannels.map((one) => (
                <ChannelRow key={one} channel={one} selected={one === channel} onClick={() => choose(one)} />
              ))}
            </div>
            <Notes />
          </RefreshScrollView>
        )}
      </PageStateView>
    </Page>
  );
}

/**
 * Text and button are positioned so that they are painted above the large absolute icon; what
 * sticks out of the card is clipped.
 */
const BalanceCard = ({ balance }: { balance: number }) => (
  <section class="relative min-h-130 px-20 py-24 flex items-center gap-10 overflow-hidden rounded-16 bg-linear-to-br from-[#fff1e8] to-[#ffd9bf] dark:from-[#4a3226] dark:to-[#33241c]">
    <Icon
      name="wallet"
      size={130}
      strokeWidth={1}
      class="absolute -right-24 -bottom-34 text-accent opacity-15 -rotate-12"
    />
    <p class="relative grow min-w-0">
      <span class="block text-14">可用岫贝 (枚)</span>
      <b class="mt-10 block text-32 font-semibold leading-[1.2] break-words">{balance}</b>
    </p>
    <button
      type="button"
      class="relative shrink-0 min-h-44 -my-10 flex items-center"
      onClick={() => pushPage(<KestoLedgerPage />)}
    >
      <span class="px-14 py-5 rounded-14 border border-accent/60 bg-warm text-12 text-orange">岫贝明细</span>
    </button>
  </section>
);

interface ChoiceProps {
  selected: boolean;
  onClick(): void;
}

function PresetTile({ preset, selected, onClick }: ChoiceProps & { preset: RechargePreset }) {
  const { amount, price_yuan, ks, bonus, label } = preset;
  return (
    <button
      type="button"
      aria-pressed={selected}
      class={`min-h-64 px-4 py-10 rounded-8 border text-center leading-[1.4] ${
        selected ? 'border-brand bg-brand text-on-brand' : 'border-outline'
      }`}
      onClick={onClick}
    >
      <b class="block text-15 font-semibold">{price_yuan ?? amount}元</b>
      <span class={`block text-12 ${selected ? '' : 'text-tertiary'}`}>
        {label ?? `${ks ?? amount}岫贝${bonus && bonus > 0 ? `送${bonus}` : ''}`}
      </span>
    </button>
  );
}

/**
 * The circle has the same size whether selected or not, so choosing a channel doesn't shift the
 * row.
 */
function ChannelRow({ channel, selected, onClick }: ChoiceProps & { channel: PayChannel }) {
  const { label, icon, colour } = channels[channel];
  return (
    <button
      type="button"
      aria-pressed={selected}
      class="w-full min-h-56 px-15 flex items-center gap-12 text-left text-16 font-medium"
      onClick={onClick}
    >
      <Icon name={icon} size={28} class={colour} />
      <span class="grow">{label}</span>
      <span
        class={`size-22 grid place-items-center rounded-11 ${selected ? 'bg-brand text-white' : 'border-[1.5px] border-outline'}`}
      >
        {selected && <Icon name="check" size={14} strokeWidth={3} />}
      </span>
    </button>
  );
}

/**
 * The hotline shown and the one dialled are the same config value, so they can't differ.
 */
const Notes = () => (
  <div class="mt-20 text-12 leading-[1.6] text-tertiary">
    <p>
      1.付费即表示同意
      <button type="button" class="thumb py-6 text-link" onClick={() => pushPage(<ValueAddedAgreementPage />)}>
        《岚岫通增值服务协议》
      </button>
    </p>
    <p class="mt-8">
      2.支付成功立即生效，如有疑问请联系客服电话：
      <button type="button" class="thumb py-6 text-link" onClick={() => dialPhoneNumber(config.serviceHotline)}>
        {config.serviceHotline}
      </button>
    </p>
  </div>
);
