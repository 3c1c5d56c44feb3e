import type { ImMessage, ImNotice } from './records.ts';

/** A message arrived, over the socket or when the missed ones were fetched. */
export class ImMessageEvent {
  constructor(readonly message: ImMessage) {}
}

/** The other side read, recalled or answered something. */
export class ImNotifyEvent {
  constructor(readonly notice: ImNotice) {}
}
