import { tellOfOpenPayments } from '../billing/pages.ts';
import { ImService } from '../im/ImService.ts';
import { AnalyticsTracker, loadStoredLoginUser, loginUserProvider } from '../net/index.ts';
import { sendKeptAnswers } from '../onboarding/unfinished.ts';
import { AppChannel, isHuaweiChannel } from '../platform/AppChannel.ts';
import { AppStorage } from '../platform/AppStorage.ts';
import { config } from '../platform/config.ts';
import { callHost } from '../platform/host.ts';
import { type LifecycleState, onLifecycle } from '../platform/lifecycle.ts';
import { PushBridge } from './push/PushBridge.ts';
import { PushClickRouter } from './push/PushClickRouter.tsx';
import { PushTokenRegistrar } from './push/PushTokenRegistrar.ts';
import { AppUpgradeService } from './upgrade/AppUpgradeService.ts';

async function initStatisticsSdk(): Promise<void> {
  try {
    const channel = await AppChannel.getName();
    await callHost('tvrchan/umeng', 'init', { appkey: config.statisticsKey, channel });
    await callHost('tvrchan/umeng', 'setPageCollectionModeAuto');
  } catch (error) {
    console.log(`[umeng] bridge init failed: ${error}`);
  }
}

function onLifecycleChange(state: LifecycleState): void {
  if (state === 'paused') {
    void AnalyticsTracker.flush();
    return;
  }
  void ImService.reconnectIfNeeded();
  void tellOfOpenPayments();
  void sendKeptAnswers();
  AppUpgradeService.checkIfDue();
}

/** Services that speak to others about this phone. A first consent starts them too, so each starts only once. */
export function startConsentedServices(): void {
  PushTokenRegistrar.start();
  PushClickRouter.start();
  void PushBridge.init();
  AppUpgradeService.startDelayed();
}

/** What the app does at each start beside showing itself, once people have agreed to it. */
export async function initAfterConsent(): Promise<void> {
  if (!AppStorage.getBool('agreeLicense')) {
    if (isHuaweiChannel()) await AppUpgradeService.checkHmsSilently();
    return;
  }
  const [channelName, channelValue] = await Promise.all([AppChannel.getName(), AppChannel.getValue()]);
  void AppStorage.setString('channelName', channelName);
  void AppStorage.setString('channelValue', channelValue);
  onLifecycle(onLifecycleChange);
  startConsentedServices();
  // Those who follow the session hear of the one that was there before they were.
  loginUserProvider.holder.saveLogin(loadStoredLoginUser());
  void sendKeptAnswers();
  void initStatisticsSdk();
}
