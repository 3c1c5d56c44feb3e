import { callHost } from './host.ts';

const CHANNEL = 'tovarune_app/channel';

let name = '';

const ask = async (method: string) => (await callHost<string>(CHANNEL, method)) ?? '';

/** From which shop the app was installed. */
export const AppChannel = {
  get name(): string {
    return name;
  },
  /** Never fails: an unknown channel is an empty text. */
  async loadNameAtStart(): Promise<string> {
    name = await ask('getAppChannelName').catch(() => '');
    return name;
  },
  loadValue: () => ask('getAppChannelValue').catch(() => ''),
};
