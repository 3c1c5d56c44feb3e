/*
 * Prepares requests for the service and judges its replies. On the way out a request gets headers
 * for session, build and phone, and a plain body also gets the token and a signature. On the way
 * back the status inside the JSON envelope decides, not the one of HTTP: 200 passes, everything
 * else is thrown. A refused session is cleared from storage as well.
 */
import { AppStorage } from '../platform/AppStorage.ts';
import { AppPackageInfo, deviceInfo } from '../platform/device.ts';
import { HttpFailure, type HttpReply, type HttpRequest, type Interceptor, withQuery } from './HttpClient.ts';
import { LOGS_BODIES, masked } from './masking.ts';
import { requestSignature } from './signature.ts';

export interface Credentials {
  jwtToken: string;
  token: string;
}

export const storedCredentials = (): Credentials => ({
  jwtToken: AppStorage.getString('jwtToken'),
  token: AppStorage.getString('token'),
});

/** Makes a request acceptable to the service: who asks, from which build and phone, signed. */
export class RequestHook implements Interceptor {
  /**
   * The source of the credentials is asked for each request, so a new login counts from the next
   * one on.
   */
  constructor(private readonly credentials: () => Credentials = storedCredentials) {}

  onRequest = async (request: HttpRequest): Promise<HttpRequest> => {
    const shown = LOGS_BODIES ? JSON.stringify(masked(request.body)) : '';
    console.log(`请求域名： ${shown}---${masked(withQuery(request.url, request.query))}`);
    const { jwtToken, token } = this.credentials();
    const [app, device] = await Promise.all([AppPackageInfo.load(), deviceInfo()]);
    // The request's own headers come first, so those set here win over any of the same name.
    const headers = {
      ...request.headers,
      'jwt-token': jwtToken,
      version: app.version,
      buildNumber: app.buildNumber,
      platform: 'android',
      model: device.model,
      system: device.release,
      brand: device.brand,
      channelName: AppStorage.getString('channelName'),
      channelValue: AppStorage.getString('channelValue'),
    };
    return { ...request, headers, body: await signedBody(request.body, token) };
  };
}

/**
 * Only plain objects and an absent body are signed; anything with another prototype, such as form
 * data, goes out unchanged. An absent body becomes one that holds just the token and its
 * signature.
 */
async function signedBody(body: HttpRequest['body'], token: string): Promise<HttpRequest['body']> {
  if (body !== null && Object.getPrototypeOf(body) !== Object.prototype) return body;
  const map: Record<string, unknown> = { ...(body as Record<string, unknown> | null), token };
  // The token is put in before signing, so the signature covers it. A body that brings its own
  // sign keeps it.
  return 'sign' in map ? map : { ...map, sign: await requestSignature(map) };
}

/** The hook of the shared client: also lets only successful envelopes through. */
export class ApiInterceptor extends RequestHook {
  onResponse = (reply: HttpReply, { expect, headers }: HttpRequest): HttpReply => {
    // Replies that were not asked for as JSON have no envelope to check.
    if (expect !== 'json') return reply;
    console.log(`收到的返回数据 ${LOGS_BODIES ? JSON.stringify(masked(reply.data, true)) : ''}`);
    // An array is an object for typeof too, so it is ruled out by name.
    if (typeof reply.data !== 'object' || reply.data === null || Array.isArray(reply.data)) {
      throw new Error('the reply is not a JSON object');
    }
    const { status, msg } = reply.data as { status?: number; msg?: string };
    if (status === 200) return reply;
    // A late refusal of the last session must not end the one that has begun since.
    if (status === 403 && headers['jwt-token'] === AppStorage.getString('jwtToken')) {
      // Clears the stored session, and the failure is still thrown below, so the caller learns of
      // the refusal.
      for (const key of ['loginUser', 'jwtToken', 'token']) void AppStorage.remove(key);
      void AppStorage.setBool('firstOpen', false);
    }
    // The failure carries the envelope's status in place of the HTTP one, or 0 when the envelope
    // names none.
    throw new HttpFailure('badResponse', msg ?? '', { ...reply, status: status ?? 0 });
  };
}
