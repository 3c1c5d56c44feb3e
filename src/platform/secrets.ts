import { fromBase64, toBase64 } from './bytes.ts';
import { within } from './host.ts';

/** Seals texts for storage with a key that never leaves the phone's key store. */
export interface Sealer {
  seal(text: string): Promise<string>;
  open(sealed: string): Promise<string>;
}

const MARK = 'sealed:';
export const isSealed = (stored: unknown): stored is string => typeof stored === 'string' && stored.startsWith(MARK);

export function sealerOf(key: CryptoKey): Sealer {
  return {
    async seal(text) {
      const iv = crypto.getRandomValues(new Uint8Array(12));
      const body = await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, key, new TextEncoder().encode(text));
      return MARK + toBase64(iv) + toBase64(new Uint8Array(body));
    },
    async open(sealed) {
      const text = sealed.slice(MARK.length);
      const iv = fromBase64(text.slice(0, 16));
      const body = await crypto.subtle.decrypt({ name: 'AES-GCM', iv }, key, fromBase64(text.slice(16)));
      return new TextDecoder().decode(body);
    },
  };
}

export const newKey = () =>
  crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, ['encrypt', 'decrypt']) as Promise<CryptoKey>;

const done = <T>(request: IDBRequest<T>) =>
  new Promise<T>((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });

async function keptKey(): Promise<CryptoKey> {
  const opening = indexedDB.open('keys', 1);
  opening.onupgradeneeded = () => opening.result.createObjectStore('keys');
  const database = await done(opening);
  const known = await done(database.transaction('keys').objectStore('keys').get('session'));
  if (known) return known as CryptoKey;
  const key = await newKey();
  await done(database.transaction('keys', 'readwrite').objectStore('keys').put(key, 'session'));
  return key;
}

/** A busy phone takes seconds to open its key store; whoever didn't wait for it would find the person signed out. */
const LONGEST_OPENING = 15_000;

/** The key can't be read by scripts and is kept by the engine. Without one, secrets live in memory only. */
export async function deviceSealer(): Promise<Sealer | null> {
  try {
    return sealerOf(await within(LONGEST_OPENING, keptKey()));
  } catch (error) {
    console.log(`[storage] no key store: ${error}`);
    return null;
  }
}
