import { isUnexplained, loginUserProvider, ResponseError, toApiError } from '../../net/index.ts';
import type { LoginResult } from '../../records/account.ts';
import { AccountApi } from './AccountApi.ts';

export const NOT_SWITCHED = '切换失败，请稍后重试';

/**
 * Makes the signed-in account one that looks for work (1) or hires (2), and keeps its new session. An answer that got lost
 * had the session in it, so it is asked for once more: twice changes nothing else.
 */
export async function setUserType(type: 1 | 2): Promise<LoginResult> {
  const ask = () => AccountApi.setUserType(type);
  const { data } = await ask().catch((failure) => {
    if (isUnexplained(toApiError(failure))) return ask();
    throw failure;
  });
  if (!data || !loginUserProvider.holder.saveLogin(data)) throw new ResponseError(500, NOT_SWITCHED);
  return data;
}
