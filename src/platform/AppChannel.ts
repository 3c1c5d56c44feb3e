import { callHost, within } from './host.ts';

const CHANNEL = 'tovarune_app/channel';
const UNKNOWN = 'tvr';

const NO_LIMIT = 0;
const START_LIMIT = 500;

let startName = '';
const answers = new Map<string, Promise<string>>();

const ask = async (method: string, limit?: number) => (await callHost<string>(CHANNEL, method, null, limit)) ?? '';

/** Asked once; whatever the first caller got, every later one gets too. */
function kept(method: string): Promise<string> {
  const answer =
    answers.get(method) ??
    ask(method).then(
      (text) => text || UNKNOWN,
      () => UNKNOWN,
    );
  answers.set(method, answer);
  return answer;
}

/** From which shop the app was installed, and what the host does with packages of the app. */
export const AppChannel = {
  /** For those who can't wait: an empty text until the start has asked, and for an unknown shop. */
  get cachedName(): string {
    return startName;
  },
  /** Never fails, and doesn't hold the start up: a late answer still counts. */
  async loadNameAtStart(): Promise<string> {
    const answer = ask('getAppChannelName', NO_LIMIT).then((found) => {
      startName = found;
    });
    await within(START_LIMIT, answer).catch(() => {});
    return startName;
  },

  /** What the service is told: an unknown shop has a name of its own. */
  getName: () => kept('getAppChannelName'),
  getValue: () => kept('getAppChannelValue'),

  /** Hands a package to the phone's installer; fails when that can't be opened. */
  async installApk(path: string): Promise<void> {
    await callHost(CHANNEL, 'installApk', { path }, NO_LIMIT);
  },
};

/** This shop has its own update prompt, payment and sign-in. */
export const isHuaweiChannel = (): boolean => AppChannel.cachedName.toLowerCase() === 'huawei';
