import { config } from './config.ts';
import { callHost, hostCalls, onHostCall, onPhone } from './host.ts';

const CHANNEL = 'webView';

interface HostedPage {
  url: string;
  /** Where its messages come from. */
  origin: string;
}

/** A page of the web host, for a frame. */
export const hostedPage = (path: string): HostedPage =>
  onPhone()
    ? { url: `https://${config.webHost}${path}`, origin: `https://${config.webHost}` }
    : // The local service shows it on the app's own origin, so it is locked into one of its own, which has no name.
      { url: `/web${path}`, origin: 'null' };

/** The same for an address that the service names; a page of anybody else stands where it says. */
export function hostedPageAt(address: string): HostedPage {
  const { host, origin, pathname, search } = new URL(address);
  return host === config.webHost ? hostedPage(pathname + search) : { url: address, origin };
}

/** A phone's web view keeps them from pages in frames until it is told otherwise; a browser decides for itself. */
export const allowCrossSiteCookies = (): Promise<unknown> =>
  callHost(CHANNEL, 'allowCrossSiteCookies').catch(() => null);

/** From now on, pages of this origin find an object of this name, with `postMessage(text)`: load them afterwards. */
export const openBridge = (name: string, { origin }: HostedPage): Promise<unknown> =>
  callHost(CHANNEL, 'openBridge', { name, origin }).catch(() => null);

/** Hears what pages of this origin say on their bridge, and nobody else. */
export const onBridgeMessage = (name: string, { origin }: HostedPage, run: (text: unknown) => void): (() => void) =>
  onHostCall(CHANNEL, 'bridgeMessage', (call) => {
    const message = call as { name: string; origin: string; text: unknown };
    if (message.name === name && message.origin === origin) run(message.text);
  });

/** Such an address would run something here, or reach the phone's files, in place of opening an app. */
const NO_APP = /^(https?|javascript|data|blob|about|file|content|intent):/i;

/** Hears where a page in a frame leads that no web view can show: to another app of the phone. */
export const onAppLink = (run: (url: string) => void): (() => void) =>
  onHostCall(CHANNEL, 'appLink', (call) => {
    const { url } = call as { url: string };
    if (/^[a-z][a-z\d+.-]*:/i.test(url) && !NO_APP.test(url)) run(url);
  });

/** In a browser the local service gives hosted pages what a phone's web view does, and hands it on through here. */
function hearFrames({ source, origin, data }: MessageEvent): void {
  const frames = [...document.querySelectorAll('iframe')];
  const call = data?.webView;
  if (call && frames.some(({ contentWindow }) => contentWindow === source)) {
    hostCalls(CHANNEL, call.method, { ...call, origin });
  }
}
if (!onPhone() && globalThis.window) addEventListener('message', hearFrames);
