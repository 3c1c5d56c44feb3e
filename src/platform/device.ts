import { callHost, onPhone } from './host.ts';

interface PackageInfo {
  version: string;
  buildNumber: string;
}

interface DeviceInfo {
  model: string;
  release: string;
  brand: string;
  sdk: number;
  fingerprint: string;
}

let packageInfo: Promise<PackageInfo> | null = null;

const inBrowser = { version: __APP_VERSION__, buildNumber: '1' };

export const AppPackageInfo = {
  /** Read once; a failed read is tried again by the next caller. */
  load(): Promise<PackageInfo> {
    packageInfo ??= (onPhone() ? ask<PackageInfo>('packageInfo') : Promise.resolve(inBrowser)).catch((error) => {
      packageInfo = null;
      throw error;
    });
    return packageInfo;
  },
};

/** For reports, which go out without it when the host doesn't say. */
export const appVersion = (): Promise<string> =>
  AppPackageInfo.load().then(
    ({ version }) => version,
    () => '',
  );

async function ask<T>(method: string): Promise<T> {
  const answer = await callHost<T>('device', method);
  if (answer === null) throw new Error(`the host knows no ${method}`);
  return answer;
}

const browserDevice: DeviceInfo = { model: 'Browser', release: '14', brand: 'web', sdk: 34, fingerprint: 'browser' };

export const deviceInfo = (): Promise<DeviceInfo> => (onPhone() ? ask('deviceInfo') : Promise.resolve(browserDevice));

let kept: Promise<DeviceInfo> | null = null;

/** What does not change while the app runs; a failed read is tried again by the next caller. */
export const AndroidDeviceInfoCache = {
  get(): Promise<DeviceInfo> {
    kept ??= deviceInfo().catch((error) => {
      kept = null;
      throw error;
    });
    return kept;
  },
};
