import { config } from '../../src/platform/config.ts';

/** What the app signs its requests with. */
export const SIGN_SALT = config.signSalt;

/** A real service to pass API requests on to, such as "api.example.org" or "http://127.0.0.1:9000". */
export const API_HOST = process.env.API_HOST || '';

const domain = 'lanxiutong.example';

/** The hosts that the local service plays, and where their paths stand in its tables of endpoints. */
export const API = `api.${domain}`;
const WEB = `www.${domain}`;
export const HOSTS: Record<string, string> = {
  [API]: '',
  [`upload.${domain}`]: '/upload',
  [`cdn.${domain}`]: '/cdn',
  [WEB]: '/web',
};

export const CDN_URL = `https://cdn.${domain}/`;
export const WEB_URL = `https://${WEB}/`;

/** Pages of our own web host, which anybody may open. */
export const isWebPage = (url: URL): boolean => url.hostname === WEB;
