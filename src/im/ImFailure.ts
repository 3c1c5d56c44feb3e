import { ApiError } from '../net/index.ts';

const LOGIN_REFUSED = 4001;

/**
 * What every messaging operation fails with, and why, in words for the person. Codes from 4000 on: asked wrongly or
 * refused; 5000: the way there failed.
 */
export class ImFailure extends ApiError {
  constructor(
    readonly code: number,
    readonly message: string,
  ) {
    super();
  }

  /** The refusal that a frame or a REST reply carries. */
  static from(refusal: Readonly<Record<string, unknown>>, fallback: string): ImFailure {
    const code = [refusal.code, refusal.status, 5000].find((one) => typeof one === 'number') as number;
    return new ImFailure(Math.trunc(code), typeof refusal.msg === 'string' ? refusal.msg : fallback);
  }

  override toString(): string {
    return `ImFailure(${this.code}): ${this.message}`;
  }
}

/** Only a new sign-in helps against this failure. */
export const isLoginRefused = (failure: unknown): boolean =>
  failure instanceof ImFailure && failure.code === LOGIN_REFUSED;
