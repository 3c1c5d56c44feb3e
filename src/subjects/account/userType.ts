import { ResponseError } from '../../net/errors.ts';
import { loginUserProvider } from '../../net/LoginUserNotifier.ts';
import type { LoginResult } from '../../records/account.ts';
import { AccountApi } from './AccountApi.ts';

export const NOT_SWITCHED = '切换失败，请稍后重试';

/** Makes the signed-in account one that looks for work (1) or hires (2), and keeps its new session. */
export async function setUserType(type: 1 | 2): Promise<LoginResult> {
  const { data } = await AccountApi.setUserType(type);
  if (!data || !loginUserProvider.holder.saveLogin(data)) throw new ResponseError(500, NOT_SWITCHED);
  return data;
}
