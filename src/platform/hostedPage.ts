import { config } from './config.ts';
import { callHost, onPhone } from './host.ts';

/** A page of the web host, for a frame, and the origin of the messages that it sends. */
export const hostedPage = (path: string): { url: string; origin: string } =>
  onPhone()
    ? { url: `https://${config.webHost}${path}`, origin: `https://${config.webHost}` }
    : // The local service shows it on the app's own origin, so it is locked into one of its own, which has no name.
      { url: `/web${path}`, origin: 'null' };

/** A phone's web view keeps them from pages in frames until it is told otherwise; a browser decides for itself. */
export const allowCrossSiteCookies = (): Promise<unknown> =>
  callHost('webView', 'allowCrossSiteCookies').catch(() => null);

/** The same for an address that the service names; a page of anybody else stands where it says. */
export function hostedPageAt(address: string): { url: string; origin: string } {
  const { host, origin, pathname, search } = new URL(address);
  return host === config.webHost ? hostedPage(pathname + search) : { url: address, origin };
}
