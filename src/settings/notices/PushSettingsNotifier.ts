import { LoadedHolder } from '../../net/index.ts';
import { pageHolder, type Source } from '../../state/index.ts';
import { bindWechatApp } from '../../subjects/account/AccountInfoNotifier.ts';
import { WechatBinding } from '../../subjects/account/records.ts';
import { CandidatePushSettingsApi, EmployerPushSettingsApi, type PushSettingsApi } from './PushSettingsApi.ts';
import {
  type CandidatePushKind,
  CandidatePushSettingsState,
  type CommonPushKind,
  type EmployerPushKind,
  EmployerPushSettingsState,
  type PushKind,
  type PushSetting,
  type PushSettingsState,
} from './records.ts';

/** How the service reaches the person. Every change answers with all switches. */
abstract class PushSettingsNotifier<Kind extends PushKind> extends LoadedHolder<PushSettingsState> {
  protected abstract readonly api: PushSettingsApi<Kind>;

  protected async fetch() {
    return { data: (await this.api.settings()).data };
  }

  /** Fails with the reason when the service refuses or isn't reached. */
  switchKind(kind: Kind, isOn: boolean): Promise<void> {
    return this.changeSetting(() => this.api.switchKind(kind, isOn), { [kind]: isOn ? 1 : 0 });
  }

  /** In hours of the day; the end may lie on the next one. */
  setDisturbTime(disturb_begin: number, disturb_end: number): Promise<void> {
    return this.changeSetting(() => this.api.setDisturbTime(disturb_begin, disturb_end), {
      disturb_begin,
      disturb_end,
    });
  }

  private changeSetting(
    send: () => Promise<{ data: PushSetting | null }>,
    changes: Partial<PushSetting>,
  ): Promise<void> {
    return this.change(send, (data, setting = data.setting?.with(changes)) => data.with({ setting }));
  }

  /** With the code that WeChat gave when the person agreed. */
  bindWechat = (code: string): Promise<void> =>
    this.change(
      () => bindWechatApp(code),
      (data, wechat_app = data.wechat_app ?? new WechatBinding()) => data.with({ wechat_app }),
    );
}

/** The settings of either role, for what switches these kinds. */
export interface PushSettingsProvider<Kind extends PushKind = CommonPushKind> extends Source<PushSettingsState> {
  readonly holder: PushSettingsNotifier<Kind>;
}

class CandidatePushSettingsNotifier extends PushSettingsNotifier<CandidatePushKind> {
  protected readonly api = CandidatePushSettingsApi;
}

class CompanyPushSettingsNotifier extends PushSettingsNotifier<EmployerPushKind> {
  protected readonly api = EmployerPushSettingsApi;
}

export const candidatePushSettingsProvider = pageHolder(
  (ref) => new CandidatePushSettingsNotifier(ref, new CandidatePushSettingsState()),
  (holder) => holder.load(),
);
export const employerPushSettingsProvider = pageHolder(
  (ref) => new CompanyPushSettingsNotifier(ref, new EmployerPushSettingsState()),
  (holder) => holder.load(),
);
