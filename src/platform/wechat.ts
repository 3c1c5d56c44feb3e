import { toBase64 } from './bytes.ts';
import { config } from './config.ts';
import { callHost, hostCalls, onHostCall, onPhone, standIn } from './host.ts';
import { saveFromBrowser } from './share.ts';

export type WechatScene = 'chat' | 'moments';

/** What WeChat answers, later, to a request that left the app: any kind reaches every listener. */
export interface WechatResponse {
  type: 'auth' | 'pay' | 'share' | 'miniProgram';
  /** 0 is success, -2 that the person cancelled. */
  errCode: number | string;
  /** Only when the person agreed to sign in. */
  code?: string;
}

export interface MiniProgramLaunchRequest {
  /** The mini program's WeChat account id. */
  username: string;
  /** With its query. */
  path: string;
}

interface WechatPayRequest {
  appId: string;
  partnerId: string;
  prepayId: string;
  packageValue: string;
  nonceStr: string;
  timeStamp: number;
  sign: string;
  signType: string;
}

interface MiniProgramMessage extends MiniProgramLaunchRequest {
  /** For versions of WeChat that can't open mini programs. */
  webpageUrl: string;
  title: string;
  description: string;
  thumbnail: Uint8Array;
}

/** True when WeChat took the request; what comes of it arrives as a response. */
const ask = async (method: string, args: unknown = null): Promise<boolean> =>
  (await callHost<boolean>('wechat', method, args, 10_000)) === true;

/** Cheap, and WeChat forgets: asked for before each use. */
export const ensureWeChatRegistered = (): Promise<boolean> =>
  ask('register', {
    appId: config.wechatAppId,
    android: true,
    ios: true,
    universalLink: `https://${config.webHost}/launch_app/`,
  });

export const checkWeChatInstalled = (): Promise<boolean> => ask('isInstalled').catch(() => false);

export const Wechat = {
  /** The answer brings a code when the person agreed. */
  requestLogin: () => ask('sendAuth', { scope: 'snsapi_userinfo', state: 'getUserInfo' }),
  pay: (request: WechatPayRequest) => ask('pay', request),
  shareImage: (png: Uint8Array, scene: WechatScene, description = '') =>
    ask('shareImage', { png: toBase64(png), scene, description }),
  shareFile: (path: string, title: string, suffix: string) => ask('shareFile', { path, title, suffix }),
  shareMiniProgram: ({ thumbnail, ...message }: MiniProgramMessage) =>
    ask('shareMiniProgram', { ...message, thumbnail: toBase64(thumbnail) }),
  openMiniProgram: (request: MiniProgramLaunchRequest) => ask('openMiniProgram', request),
  openCustomerService: (corpId: string, url: string) => ask('openCustomerService', { corpId, url }),
};

export const WechatResponseHub = {
  /** The returned function ends it. */
  listen: (run: (response: WechatResponse) => void): (() => void) =>
    onHostCall('wechat', 'response', (response) => run(response as WechatResponse)),
};

/** In a browser: whether WeChat is there, what the person does in it, and what it was sent. */
export const wechatInBrowser = {
  installed: true,
  errCode: 0,
  sent: [] as { method: string; args: unknown }[],
};

if (!onPhone()) {
  const answers = (method: string, type: WechatResponse['type']) => ({
    [method]: (args: unknown) => {
      const { installed, errCode, sent } = wechatInBrowser;
      sent.push({ method, args });
      const { png, thumbnail = png } = (args ?? {}) as { png?: string; thumbnail?: string };
      if (thumbnail) saveFromBrowser(`data:image/png;base64,${thumbnail}`, '分享到微信.png');
      const code = type === 'auth' && errCode === 0 ? 'code-of-browser' : undefined;
      if (installed) setTimeout(() => hostCalls('wechat', 'response', { type, errCode, code }), 500);
      return installed;
    },
  });
  standIn('wechat', {
    register: () => true,
    isInstalled: () => wechatInBrowser.installed,
    ...answers('sendAuth', 'auth'),
    ...answers('pay', 'pay'),
    ...answers('shareImage', 'share'),
    ...answers('shareFile', 'share'),
    ...answers('shareMiniProgram', 'share'),
    ...answers('openMiniProgram', 'miniProgram'),
    ...answers('openCustomerService', 'miniProgram'),
  });
}
