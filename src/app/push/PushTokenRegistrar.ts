import {
  type Credentials,
  HttpFailure,
  isEmployerUser,
  isLoggedIn,
  joinSession,
  loginUserProvider,
} from '../../net/index.ts';
import { AppStorage } from '../../platform/AppStorage.ts';
import { appVersion } from '../../platform/device.ts';
import { EventBus } from '../../state/index.ts';
import { PermissionHelper } from '../../ui/PermissionHelper.tsx';
import { PushBridge, PushTokenEvent } from './PushBridge.ts';
import { pushDeviceApiForRole } from './PushDeviceApi.ts';

/** The service goes on notifying whoever it believes to be here, so it is told as soon as there is a network. */
const UNBIND_AGAIN = 30_000;

let started = false;
let lastToken: PushTokenEvent | null = null;
let lastBoundKey = '';
let lastCall: Promise<void> = Promise.resolve();

/** One call after the other, so that what was asked for last is what holds at the service. */
function inTurn(name: string, call: () => Promise<unknown>): Promise<void> {
  lastCall = lastCall.then(call).then(
    () => {},
    (error) => console.log(`[push] ${name} fail: ${error}`),
  );
  return lastCall;
}

/** Known to the service as this phone for as long as the app is installed. */
function deviceInstallId(): string {
  const known = AppStorage.getString('pushDeviceInstallId');
  if (known) return known;
  const [random = 0] = crypto.getRandomValues(new Uint32Array(1));
  const id = (Date.now() * 1000).toString(36) + (random & 0xfffff).toString(36);
  void AppStorage.setString('pushDeviceInstallId', id);
  return id;
}

const bindDevice = () =>
  inTurn('bind', async () => {
    const app_version = await appVersion();
    if (!lastToken || !isLoggedIn()) return;
    const { brand, token } = lastToken;
    const role = isEmployerUser() ? 'employer' : 'candidate';
    const key = [brand, token, role, loginUserProvider.read().user?.id].join('|');
    if (key === lastBoundKey) return;
    await pushDeviceApiForRole().register({ brand, device_id: deviceInstallId(), push_token: token, app_version });
    lastBoundKey = key;
    console.log(`[push] bound as ${role}, brand=${brand}`);
  });

function unbindDevice(owner: Credentials, devices = pushDeviceApiForRole()): Promise<void> | undefined {
  if (owner.jwtToken === '') return undefined;
  return inTurn('unbind', async () => {
    lastBoundKey = '';
    // Registered in an earlier run, the phone may not have got its token in this one yet.
    const brand = lastToken?.brand || (await PushBridge.init());
    if (brand === '') return;
    try {
      await devices.unregister({ brand, device_id: deviceInstallId() }, owner);
    } catch (failure) {
      // Whoever signs in meanwhile takes the last person's place at the service.
      const isRefused = failure instanceof HttpFailure && failure.kind === 'badResponse';
      if (!isRefused) setTimeout(() => isLoggedIn() || unbindDevice(owner, devices), UNBIND_AGAIN);
      throw failure;
    }
  });
}

function onToken(event: PushTokenEvent): void {
  if (event.brand === '' || event.token === '') return;
  lastToken = event;
  void bindDevice();
}

/** Whoever is signed in gets their notifications on this phone, and the one before no longer does. */
export const PushTokenRegistrar = {
  start(): void {
    if (started) return;
    started = true;
    EventBus.on(PushTokenEvent, onToken);
    joinSession({
      signedIn() {
        void PermissionHelper.askNotificationPermissionOnce();
        return bindDevice();
      },
      signingOut: (owner) => unbindDevice(owner),
    });
  },
};
