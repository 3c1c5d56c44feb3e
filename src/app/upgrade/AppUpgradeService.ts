import { HttpClient, resolveUrl } from '../../net/index.ts';
import { AppChannel, isHuaweiChannel } from '../../platform/AppChannel.ts';
import { AppStorage } from '../../platform/AppStorage.ts';
import { AppPackageInfo } from '../../platform/device.ts';
import { callHost, pause } from '../../platform/host.ts';
import { asJsonMap, type JsonMap } from '../../records/index.ts';
import { oneAtATime } from '../../ui/oneAtATime.ts';
import { navigationReady } from '../navigationReady.ts';
import { AppUpdateInfo } from './AppUpdateInfo.ts';
import { showUpgradeDialog } from './UpgradeDialog.tsx';

const CHANNEL = 'tvrchan/upgrade';
const DAY = 86_400_000;

/** Asks the service without saying who asks. */
const client = new HttpClient({ connectTimeout: 15_000, receiveTimeout: 15_000 });

const log = (text: string) => console.log(`[upgrade] ${text}`);

const today = () => Math.floor(Date.now() / DAY);

let delayedStartDone = false;

async function askService(): Promise<AppUpdateInfo | null> {
  const [channel, { buildNumber }] = await Promise.all([AppChannel.getName(), AppPackageInfo.load()]);
  const url = resolveUrl('v1/shared/app/version/check');
  const query = { platform: 'android', channel, version_code: buildNumber };
  log(`GET ${url} params=${JSON.stringify(query)}`);
  const { data: reply } = await client.send({ method: 'GET', url, query });
  void AppStorage.setInt('upgradeLastCheckAt', Date.now());
  log(`resp: ${JSON.stringify(reply)}`);
  const data = asJsonMap(asJsonMap(reply)?.data);
  if (!data) log('data 结构非预期，放弃');
  return data && AppUpdateInfo.fromJson(data);
}

/** Whether people are to be told of it now. */
function isDue({ has_update, force }: AppUpdateInfo): boolean {
  if (!has_update) log('无更新（has_update=false）');
  else if (!force && AppStorage.getInt('upgradeIgnoreDay') === today()) log('弱更已被今日忽略（点过「以后再说」）');
  else return true;
  return false;
}

async function checkForUpdate(): Promise<void> {
  const shop = isHuaweiChannel() ? await AppUpgradeService.checkHmsSilently() : null;
  if (shop?.mustUpdate === true) {
    log('AGC 强更（mustUpdate=true），拉官方强更弹窗');
    if (await AppUpgradeService.promptHmsUpdate()) return;
  }
  const info = await askService();
  if (!info || !isDue(info)) return;
  log(`弹窗: v${info.version_name} force=${info.force} action=${info.action}`);

  // The start decision replaces every page, and a dialog with them.
  await navigationReady;
  if (!shop) return show(info);
  const shopPrompts = shop.hasUpgrade === true && (!info.force || shop.mustUpdate === true);
  if (shopPrompts && (await AppUpgradeService.promptHmsUpdate())) return;
  await show(info.action === 'download' ? info.withMarketAction() : info);
}

async function show(info: AppUpdateInfo): Promise<void> {
  AppUpgradeService.isForced = info.force;
  await showUpgradeDialog(info, AppUpgradeService.ignoreToday);
  // Only a change of all pages, as after a sign-in, takes a forced dialog away while the app goes on.
  while (info.force) {
    await pause(300);
    await showUpgradeDialog(info, AppUpgradeService.ignoreToday);
  }
}

/** Tells people of a newer version, or insists on it. */
export const AppUpgradeService = {
  /** Nothing may open over its dialog. */
  isForced: false,

  /** For the start and for the first consent, whichever comes: one check, when the first screen has settled. */
  startDelayed(): void {
    if (delayedStartDone) return;
    delayedStartDone = true;
    setTimeout(AppUpgradeService.checkForUpdate, 3000);
  },

  checkIfDue(): void {
    if (Date.now() - AppStorage.getInt('upgradeLastCheckAt') > DAY) void AppUpgradeService.checkForUpdate();
  },

  /** Ends when the dialog has closed; while one check is under way, or its dialog open, there is no second. */
  checkForUpdate: oneAtATime(() => checkForUpdate().catch((error) => log(`check failed: ${error}`))),

  ignoreToday(): void {
    void AppStorage.setInt('upgradeIgnoreDay', today());
  },

  /** What this phone's own shop says, without showing anything. */
  async checkHmsSilently(): Promise<JsonMap> {
    try {
      const reply = asJsonMap(await callHost(CHANNEL, 'checkUpdate', null, 15_000)) ?? {};
      log(`hms silent: ${JSON.stringify(reply)}`);
      return reply;
    } catch (error) {
      log(`hms silent failed: ${error}`);
      return {};
    }
  },

  /** True when the shop has taken the update over; waits for as long as the person takes. */
  async promptHmsUpdate(): Promise<boolean> {
    try {
      const reply = asJsonMap(await callHost(CHANNEL, 'promptUpdate', null, 0));
      log(`hms prompt: ${JSON.stringify(reply)}`);
      return reply?.handled === true;
    } catch (error) {
      log(`hms prompt failed: ${error}`);
      return false;
    }
  },
};
