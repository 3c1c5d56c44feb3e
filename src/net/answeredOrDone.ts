import { isUnexplained, toApiError } from './errors.ts';

/**
 * The answer, or null when it got lost and what was asked for is done all the same: `isDone` looks. Nobody is told of a
 * failure that was none, or has to ask twice.
 */
export async function answeredOrDone<T>(request: Promise<T>, isDone: () => Promise<boolean>): Promise<T | null> {
  try {
    return await request;
  } catch (failure) {
    if (isUnexplained(toApiError(failure)) && (await isDone().catch(() => false))) return null;
    throw failure;
  }
}
