import { toApiError } from '../../net/index.ts';
import { PageStatus, pageHolder, type Ref, type Source, StateHolder } from '../../state/index.ts';
import { bindWechatApp } from '../../subjects/account/AccountInfoNotifier.ts';
import { CandidatePushSettingsApi, EmployerPushSettingsApi, type PushSettingsApi } from './PushSettingsApi.ts';
import {
  type CandidatePushKind,
  CandidatePushSettings,
  CandidatePushSettingsState,
  type CommonPushKind,
  type EmployerPushKind,
  EmployerPushSettings,
  EmployerPushSettingsState,
  type PushKind,
  type PushSetting,
  type PushSettings,
  type PushSettingsState,
} from './records.ts';

/** How the service reaches the person. Shown is what the service has stored, never what was only asked for. */
abstract class PushSettingsNotifier<Kind extends PushKind> extends StateHolder<PushSettingsState> {
  protected abstract readonly api: PushSettingsApi<Kind>;
  protected abstract readonly nothing: PushSettings;
  private lastChange: Promise<unknown> = Promise.resolve();

  load = async (): Promise<PushSettings | null> => {
    const current = this.begin();
    if (!this.state.data) this.setState(this.state.with({ status: PageStatus.busyState }));
    try {
      const { data } = await this.api.settings();
      if (current()) this.setState(this.state.with({ data, status: PageStatus.dataFetchState }));
      return data;
    } catch (failure) {
      if (current()) this.setState(this.state.with({ status: PageStatus.errorState, error: toApiError(failure) }));
      return null;
    }
  };

  /** Fails with the reason when the service refuses or isn't reached. */
  switchKind(kind: Kind, isOn: boolean): Promise<void> {
    return this.change(() => this.api.switchKind(kind, isOn));
  }

  /** In hours of the day; the end may lie on the next one. */
  setDisturbTime(begin: number, end: number): Promise<void> {
    return this.change(() => this.api.setDisturbTime(begin, end));
  }

  /** With the code that WeChat gave when the person agreed. */
  bindWechat = async (code: string): Promise<void> => this.store({ wechat_app: await bindWechatApp(code) });

  /** One after the other: each reply holds all switches, and the last one then knows of every change. */
  private change(call: () => Promise<{ data: PushSetting | null }>): Promise<void> {
    const done = this.lastChange.then(async () => this.store({ setting: (await call()).data }));
    this.lastChange = done.catch(() => {});
    return done;
  }

  private store(changes: Parameters<PushSettings['with']>[0]): void {
    // A load that is under way may still bring what was before.
    if (this.state.data) this.begin();
    this.setState(this.state.with({ data: (this.state.data ?? this.nothing).with(changes) }));
  }
}

/** The settings of either role, for what switches these kinds. */
export interface PushSettingsProvider<Kind extends PushKind = CommonPushKind> extends Source<PushSettingsState> {
  readonly holder: PushSettingsNotifier<Kind>;
}

class CandidatePushSettingsNotifier extends PushSettingsNotifier<CandidatePushKind> {
  protected readonly api = CandidatePushSettingsApi;
  protected readonly nothing = new CandidatePushSettings();
}

class CompanyPushSettingsNotifier extends PushSettingsNotifier<EmployerPushKind> {
  protected readonly api = EmployerPushSettingsApi;
  protected readonly nothing = new EmployerPushSettings();
}

export const candidatePushSettingsProvider = pageHolder(
  (ref: Ref) => new CandidatePushSettingsNotifier(ref, new CandidatePushSettingsState()),
  (holder) => holder.load(),
);
export const employerPushSettingsProvider = pageHolder(
  (ref: Ref) => new CompanyPushSettingsNotifier(ref, new EmployerPushSettingsState()),
  (holder) => holder.load(),
);
