import { type ApiError, errorText } from '../net/index.ts';

/** What a candidate is told when something could not be done. */
export const failureText = (error: ApiError | null): string => errorText(error, '网络异常，请稍后重试');
