import { callHost, HostError } from './host.ts';

const CHANNEL = 'tvrchan/huaweiId';

export interface HuaweiSignInResult {
  idToken: string;
  displayName: string;
  photoUrl: string;
}

async function ask(method: string, limit?: number): Promise<HuaweiSignInResult> {
  const answer = JSON.parse(`${await callHost<string>(CHANNEL, method, null, limit)}`);
  if (typeof answer !== 'object' || answer === null) throw new Error(`${method} brought no account`);
  const textAt = (key: string) => `${answer[key] ?? ''}`;
  return { idToken: textAt('idToken'), displayName: textAt('displayName'), photoUrl: textAt('photoUrl') };
}

/** Opens the phone's own sign-in, which takes as long as the person does. */
export const huaweiIdSignIn = (): Promise<HuaweiSignInResult> => ask('signIn', 0);

/** Renews a token without asking anybody; null when that isn't possible any more. */
export async function huaweiIdSilentSignIn(): Promise<HuaweiSignInResult | null> {
  const account = await ask('silentSignIn', 20_000);
  return account.idToken ? account : null;
}

export const isCancelled = (error: unknown): boolean => error instanceof HostError && error.code === 'USER_CANCEL';
