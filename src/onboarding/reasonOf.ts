import { ApiError, AskerGoneError, isUnexplained, toApiError } from '../net/index.ts';

/** The answer is still on the phone, and is sent with the next one. */
export class NotSentError extends ApiError {
  readonly code = 0;
  readonly message = '网络不给力，填写的内容已保留，请稍后再试';
}

/** A refusal names what to change; without a connection, or for whoever has signed out, there is nothing to change. */
export function reasonOf(failure: unknown): ApiError {
  const error = toApiError(failure);
  return isUnexplained(error) || error instanceof AskerGoneError ? new NotSentError() : error;
}
