import type { ComponentChildren } from 'preact';
import { useHolder, useWatch } from '../../pages/index.ts';
import { Page } from '../../ui/Page.tsx';
import { PageStateView } from '../../ui/PageStateView.tsx';
import { perform } from '../../ui/perform.ts';
import { SettingsRow } from '../../ui/settingsKit.tsx';
import { ToggleSwitch } from '../../ui/ToggleSwitch.tsx';
import { showToast } from '../../ui/toast.tsx';
import type { PushSettingsProvider } from './PushSettingsNotifier.ts';
import type { PushKind } from './records.ts';

interface FrameProps {
  title: string;
  provider: PushSettingsProvider;
  children: ComponentChildren;
}

/** A page on the settings of either role. */
export function PushSettingsFrame({ title, provider, children }: FrameProps) {
  const { load } = useHolder(provider);
  const { data, status, error } = useWatch(provider);
  return (
    <Page title={title} background="subtle">
      <PageStateView status={status} error={error} onRetry={load} of={data}>
        {() => <div class="min-h-full px-15 pt-10 pb-24 flex flex-col gap-20">{children}</div>}
      </PageStateView>
    </Page>
  );
}

interface SwitchProps<Kind extends PushKind> {
  provider: PushSettingsProvider<Kind>;
  kind: Kind;
  title: string;
  subtitle?: string;
}

/** The switch moves when the service has stored the change, and stays where it is when that fails. */
export function PushSwitchRow<Kind extends PushKind>({ provider, kind, title, subtitle }: SwitchProps<Kind>) {
  const settings = useHolder(provider);
  const isOn = useWatch(provider, ({ data }) => data?.setting?.[kind] === 1);
  const change = (next: boolean) =>
    perform(() => settings.switchKind(kind, next), { done: '设置成功', tell: showToast });
  return (
    <SettingsRow
      title={title}
      subtitle={subtitle}
      end={<ToggleSwitch label={title} value={isOn} onChange={change} />}
    />
  );
}
