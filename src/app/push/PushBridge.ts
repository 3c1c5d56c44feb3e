import { callHost, onHostCall } from '../../platform/host.ts';
import { asJsonMap, asStringOrEmpty, type JsonMap } from '../../records/index.ts';
import { EventBus } from '../../state/index.ts';

const CHANNEL = 'tvrchan/push';

/** The push service of this phone's maker has named the phone. */
export class PushTokenEvent {
  constructor(
    readonly brand: string,
    readonly token: string,
  ) {}
}

/** Somebody tapped a notification about a chat. */
export class PushClickEvent {
  constructor(
    readonly convId: string,
    readonly fromUid: string,
  ) {}
}

/** The host speaks in JSON texts. */
function decode(payload: unknown): JsonMap | null {
  try {
    return asJsonMap(JSON.parse(String(payload)));
  } catch {
    return null;
  }
}

function passOn(method: string, eventOf: (payload: JsonMap) => object): void {
  onHostCall(CHANNEL, method, (payload) => {
    const map = decode(payload);
    if (map) EventBus.fire(eventOf(map));
    else console.log(`[push] ${method} can't be read`);
  });
}

let brand: Promise<string> | null = null;

async function start(): Promise<string> {
  passOn('onPushToken', ({ brand, token }) => new PushTokenEvent(asStringOrEmpty(brand), asStringOrEmpty(token)));
  passOn('onPushClick', (click) => new PushClickEvent(asStringOrEmpty(click.conv_id), asStringOrEmpty(click.from_uid)));
  const answer = await callHost<string>(CHANNEL, 'init').catch(() => null);
  return asStringOrEmpty(decode(answer)?.brand);
}

export const PushBridge = {
  /** Starts the phone's push service, once; gives its brand, or an empty text when the phone has none. */
  init(): Promise<string> {
    brand ??= start();
    return brand;
  },
};
